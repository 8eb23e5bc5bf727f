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

/** One mounted field between its owner and its form, which always hold the same value. */
export class BoundField {
  constructor(public props: BoundFieldProps) {}

  /** Not there yet when the field is drawn for the first time. */
  get record(): FieldRecord | undefined {
    return this.props.formStore.fields.get(this.props.name)
  }

  get value(): FieldValue {
    return this.record ? this.record.value : this.props.value
  }

  /** A field that nobody has touched is not right yet, but not told so either. */
  get isWrong(): boolean {
    return this.fault !== undefined && Boolean(this.fault.validMessage || this.fault.apiError)
  }

  get message(): string {
    return this.fault?.validMessage ?? ''
  }

  /** What the operator said, which may be something new. */
  get refusal(): string {
    const key = this.fault?.apiError
    return key ? Globals.translate(key, Globals.translate('error.try_again')) : ''
  }

  private get fault(): FieldRecord | undefined {
    return this.record?.valid === false ? this.record : undefined
  }

  change(value: FieldValue): void {
    const { formStore, name, validationOptions, onChange } = this.props
    formStore.setAndValidateField(name, value, validationOptions)
    onChange?.(value as never)
  }

  /** The customer has moved on: an empty field may say now that it is needed. */
  touch = (): void => {
    this.props.formStore.validateField(this.props.name)
  }

  /** Runs after each render that the owner caused. */
  follow(props: BoundFieldProps, isCorrected: boolean): void {
    const before = this.props
    this.props = props
    const { formStore, name, value, validationOptions } = props
    formStore.setOptions(name, validationOptions)
    if (value === undefined || compareStructural(value, this.record?.value)) return
    // Some owners name a value to start with and never change it.
    if (isCorrected || !compareStructural(value, before.value))
      formStore.setAndValidateField(name, value, validationOptions)
  }
}
