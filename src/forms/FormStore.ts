import { makeAutoObservable, observableRef, observableShallow } from 'mobx'
import { Globals } from '@/base/Globals'

export interface SecurityAnswer {
  question: string
  answer: string
}

export type FieldValue = string | number | boolean | null | undefined | readonly SecurityAnswer[]

/** One field's checks and their messages. They run in the order listed here. */
export interface ValidationOptions {
  /** Passes every check: the customer has not changed it, and may not be able to. */
  savedValue?: string
  /** False and 0 count as values: a switch that must be on needs a rule. */
  required?: boolean
  email?: boolean
  /** The message is looked up in `error` by `methodName`. */
  rule?: readonly { method: (value: never) => unknown; methodName: string }[]
  minLength?: number
  maxLength?: number
  /** Checks against the brand's password pattern. */
  password?: boolean
  /** The field that this one confirms. */
  compareTo?: string
  /** The field that confirms this one. It is also found through its `compareTo`. */
  beingCompared?: string
  error?: Readonly<Record<string, string | undefined>>
}

/** A server error for one field. `errorType` is a translation key. */
export interface FieldRefusal {
  name?: string
  errorType?: string
  /** The field that can put it right too. */
  correctedBy?: string
}

/** A field's text input, for moving the focus. */
export interface FieldInput {
  focus(): void
  compareDocumentPosition?(other: never): number
}

export class FieldRecord {
  valid = true
  validMessage: string | undefined = undefined
  apiError: string | undefined = undefined
  correctedBy: string | undefined = undefined
  /** An unmounted field keeps its value, but the customer cannot correct it. */
  isShown = true

  constructor(
    public value: FieldValue,
    public options: ValidationOptions | undefined,
  ) {
    makeAutoObservable(this, { value: observableRef, options: observableRef })
  }
}

/** The server has different names for two fields. */
const serverNames = new Map([
  ['phone', 'phoneNumber'],
  ['alias', 'username'],
])

const emailPattern =
  /^(?:[^<>()[\]\\.,;:\s@"]+(?:\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-z\d-]+\.)+[a-z]{2,})$/

/** One form's values and validity. It has no schema: each field registers its own checks. */
export class FormStore {
  readonly fields = new Map<string, FieldRecord>()
  private inputs = new Map<string, FieldInput>()
  private button: (() => void) | undefined = undefined

  constructor() {
    makeAutoObservable<this, 'inputs' | 'button'>(
      this,
      { fields: observableShallow, inputs: false, button: false },
      { autoBind: true },
    )
  }

  get formIsValid(): boolean {
    return [...this.fields.values()].every((record) => record.valid || !record.isShown)
  }

  get getFormValues(): Record<string, FieldValue> {
    return Object.fromEntries([...this.fields].map(([name, record]) => [name, record.value]))
  }

  /** A text field's value; empty for an unknown field. */
  textOf(name: string): string {
    const value = this.fields.get(name)?.value
    return typeof value === 'string' ? value : ''
  }

  /** A new field is validated without showing errors. Returns a function that unregisters it. */
  registerField(name: string, value: FieldValue = '', options?: ValidationOptions): () => void {
    const record = new FieldRecord(value, options)
    this.fields.set(name, record)
    this.check(name, record, true)
    return () => this.leave(record)
  }

  /** For user input: from now on the field shows its errors. */
  setAndValidateField(name: string, value: FieldValue, options?: ValidationOptions): void {
    const record = this.fields.get(name)
    if (!record) return
    record.value = value
    record.options = options
    // The server's error was about the previous value.
    record.apiError = undefined
    this.check(name, record)
    for (const [other, refused] of this.fields) {
      if (refused.correctedBy !== name || !isRefused(refused)) continue
      refused.apiError = undefined
      this.check(other, refused)
    }
  }

  /** Sets a field programmatically. Falsy values are ignored. */
  setField(name: string, value: FieldValue): void {
    const record = this.fields.get(name)
    if (!record || (!value && value !== '')) return
    record.value = value
    // Choice fields show no errors here, as the customer has not touched them.
    this.check(name, record, !this.inputs.has(name))
  }

  /** Revalidates, as the new checks may change the result. */
  setOptions(name: string, options: ValidationOptions | undefined): void {
    const record = this.fields.get(name)
    if (!record || record.options === options) return
    record.options = options
    if (!isRefused(record)) this.check(name, record, true)
  }

  /** A server error stays until the field is edited. */
  validateField(name: string): void {
    const record = this.fields.get(name)
    if (record && !isRefused(record)) this.check(name, record)
  }

  /** Shows all errors at once. */
  validate(): void {
    for (const [name, record] of this.fields) this.check(name, record)
  }

  /** Shows the server's errors at their fields, and focuses the first of these. */
  addApiErrors(refusals?: readonly FieldRefusal[] | null): void {
    for (const { name = '', errorType, correctedBy } of refusals ?? []) {
      const record = this.fields.get(serverNames.get(name) ?? name)
      if (!record) continue
      record.apiError = errorType
      record.correctedBy = correctedBy
      record.valid = false
    }
    if (refusals?.length) this.focusFirstInvalid()
  }

  setInput(name: string, input: FieldInput | null): void {
    if (input) this.inputs.set(name, input)
    else this.inputs.delete(name)
  }

  /** Focuses the next text field. False when this was the last. */
  focusAfter(name: string): boolean {
    const current = this.inputs.get(name)
    const inputs = this.inputsInOrder()
    const next = current && inputs[inputs.indexOf(current) + 1]
    next?.focus()
    return next !== undefined
  }

  /** Focuses the first text field with an error, which scrolls it into view. */
  focusFirstInvalid(): void {
    const invalid = [...this.inputs]
      .filter(([name]) => this.fields.get(name)?.valid === false)
      .map(([, input]) => input)
    this.inputsInOrder()
      .find((input) => invalid.includes(input))
      ?.focus()
  }

  /** Registers the submit action. Returns a function that unregisters it. */
  setButton(press: () => void): () => void {
    this.button = press
    return () => {
      if (this.button === press) this.button = undefined
    }
  }

  /** Submits, as the return key in the last field does in a browser. */
  pressButton(): void {
    this.button?.()
  }

  /** Sorted by screen position, as fields mounted later may sit between earlier ones. */
  private inputsInOrder(): FieldInput[] {
    const following = 4
    return [...this.inputs.values()].sort((a, b) => {
      const position = a.compareDocumentPosition?.(b as never)
      return position === undefined ? 0 : position & following ? -1 : 1
    })
  }

  private leave(record: FieldRecord): void {
    record.isShown = false
  }

  private check(name: string, record: FieldRecord, silent = false): void {
    const failed = this.failedCheck(name, record)
    settle(record, failed, silent)
    if (failed !== undefined) return
    // Revalidates the fields that confirm this one, once they are filled.
    for (const [other, repeating] of this.fields) {
      const repeats = repeating.options?.compareTo === name || record.options?.beingCompared === other
      if (!repeats || (repeating.value === '' && record.value !== '')) continue
      settle(repeating, this.failedCheck(other, repeating, name), silent || !repeating.value)
    }
  }

  /** The name of the first failing check, which is also the key of its message. */
  private failedCheck(name: string, record: FieldRecord, compareTo = record.options?.compareTo): string | undefined {
    const { value, options = {} } = record
    if (options.required && isMissing(name, value)) return 'required'
    if (value && value === options.savedValue) return undefined
    if (value && options.email && !emailPattern.test(String(value).toLowerCase())) return 'valid'
    const rule = options.rule?.find(({ method }) => !method(value as never))
    if (rule) return rule.methodName
    const length = typeof value === 'string' ? value.length : 0
    if (length && options.minLength !== undefined && length < options.minLength) return 'minLength'
    if (length && options.maxLength !== undefined && length > options.maxLength) return 'maxLength'
    if (value && options.password && !isPassword(String(value))) return 'valid'
    const compared = compareTo === undefined ? undefined : this.fields.get(compareTo)
    const isThere = compared && (compared.isShown || !record.isShown)
    return isThere && value !== compared.value ? 'compare' : undefined
  }
}

const isRefused = (record: FieldRecord) => !record.valid && record.apiError !== undefined

function settle(record: FieldRecord, failed: string | undefined, silent: boolean): void {
  record.valid = failed === undefined
  if (record.valid) record.validMessage = undefined
  else if (!silent) record.validMessage = record.options?.error?.[failed!]
}

function isMissing(name: string, value: FieldValue): boolean {
  if (name === 'security' && typeof value === 'object')
    return !value?.every(({ question, answer }) => question && answer)
  return value === '' || value === null || value === undefined
}

function isPassword(text: string): boolean {
  return new RegExp(Globals.Features('regx.password') ?? '').test(text)
}
