import { compareStructural } from 'mobx'
import { Globals } from '@/base/Globals'
import type { FieldRecord, FieldValue, FormStore, ValidationOptions } from './FormStore'

export interface BoundFieldProps {
  name: string
  formStore: FormStore
  value?: FieldValue
  onChange?: (value: never) => void
  validationOptions?: ValidationOptions
}

/** Keeps one mounted field's value in sync between its owner and its form. */
export class BoundField {
  constructor(public props: BoundFieldProps) {}

  /** Undefined during the first render. */
  get record(): FieldRecord | undefined {
    return this.props.formStore.fields.get(this.props.name)
  }

  get value(): FieldValue {
    return this.record ? this.record.value : this.props.value
  }

  /** An untouched field may be invalid, but shows no error yet. */
  get isWrong(): boolean {
    return this.invalidRecord !== undefined && Boolean(this.invalidRecord.validMessage || this.invalidRecord.apiError)
  }

  get message(): string {
    return this.invalidRecord?.validMessage ?? ''
  }

  /** The server's error, which may have no known text. */
  get refusal(): string {
    const key = this.invalidRecord?.apiError
    return key ? Globals.translate(key, Globals.translate('error.try_again')) : ''
  }

  private get invalidRecord(): FieldRecord | undefined {
    return this.record?.valid === false ? this.record : undefined
  }

  change(value: FieldValue): void {
    const { formStore, name, validationOptions, onChange } = this.props
    formStore.setAndValidateField(name, value, validationOptions)
    onChange?.(value as never)
  }

  /** On blur: an empty required field may show its error now. */
  touch = (): void => {
    this.props.formStore.validateField(this.props.name)
  }

  /** Runs after each render caused by the owner. */
  follow(props: BoundFieldProps, isCorrected: boolean): void {
    const before = this.props
    this.props = props
    const { formStore, name, value, validationOptions } = props
    formStore.setOptions(name, validationOptions)
    if (value === undefined || compareStructural(value, this.record?.value)) return
    // Some owners pass only an initial value and never update it.
    if (isCorrected || !compareStructural(value, before.value))
      formStore.setAndValidateField(name, value, validationOptions)
  }
}
