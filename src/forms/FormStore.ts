import { makeAutoObservable, observableRef, observableShallow } from 'mobx'
import { Globals } from '@/base/Globals'

export interface SecurityAnswer {
  question: string
  answer: string
}

export type FieldValue = string | number | boolean | null | undefined | readonly SecurityAnswer[]

/** The checks of one field and what each tells the customer. They run in the order in which they stand here. */
export interface ValidationOptions {
  /** False and 0 are values too: a switch that must be on has a rule. */
  required?: boolean
  email?: boolean
  /** Texts of `error` are found by `methodName`. */
  rule?: readonly { method: (value: never) => unknown; methodName: string }[]
  minLength?: number
  maxLength?: number
  /** The pattern for passwords, a setting of the brand. */
  password?: boolean
  /** The field that this one repeats. */
  compareTo?: string
  /** The field that repeats this one. It is found by its `compareTo` too. */
  beingCompared?: string
  error?: Readonly<Record<string, string | undefined>>
}

/** How the operator refuses a single field. `errorType` is the key of a text. */
export interface FieldRefusal {
  name?: string
  errorType?: string
}

/** The text input of a field, for moving the focus. */
export interface FieldInput {
  focus(): void
  compareDocumentPosition?(other: never): number
}

export class FieldRecord {
  valid = true
  validMessage: string | undefined = undefined
  apiError: string | undefined = undefined
  /** A field that has left the screen keeps its value, but nobody could correct it. */
  isShown = true

  constructor(
    public value: FieldValue,
    public options: ValidationOptions | undefined,
  ) {
    makeAutoObservable(this, { value: observableRef, options: observableRef })
  }
}

/** Two fields have other names at the operator. */
const serverNames = new Map([
  ['phone', 'phoneNumber'],
  ['alias', 'username'],
])

const emailPattern =
  /^(?:[^<>()[\]\\.,;:\s@"]+(?:\.[^<>()[\]\\.,;:\s@"]+)*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[a-z\d-]+\.)+[a-z]{2,})$/

/** The values of one form and which of them can be sent. It knows no form: the checks come with the fields. */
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

  /** What stands in a text field; empty for a field that is not there. */
  textOf(name: string): string {
    const value = this.fields.get(name)?.value
    return typeof value === 'string' ? value : ''
  }

  /** A new field is checked in silence. The answer takes it off the screen again. */
  registerField(name: string, value: FieldValue = '', options?: ValidationOptions): () => void {
    const record = new FieldRecord(value, options)
    this.fields.set(name, record)
    this.check(name, record, true)
    return () => this.leave(record)
  }

  /** What the customer enters: from now on the field tells its faults. */
  setAndValidateField(name: string, value: FieldValue, options?: ValidationOptions): void {
    const record = this.fields.get(name)
    if (!record) return
    record.value = value
    record.options = options
    // The operator refused another value than this one.
    record.apiError = undefined
    this.check(name, record)
  }

  /** Fills a field from outside. Nothing, "no" and 0 are no values to fill in. */
  setField(name: string, value: FieldValue): void {
    const record = this.fields.get(name)
    if (!record || (!value && value !== '')) return
    record.value = value
    // Choices are filled in silence: nobody has touched them.
    this.check(name, record, !this.inputs.has(name))
  }

  /** The checks of a field have changed: its value may have become right or wrong. */
  setOptions(name: string, options: ValidationOptions | undefined): void {
    const record = this.fields.get(name)
    if (!record || record.options === options) return
    record.options = options
    if (!isRefused(record)) this.check(name, record, true)
  }

  /** What the operator refused stays refused until it is edited. */
  validateField(name: string): void {
    const record = this.fields.get(name)
    if (record && !isRefused(record)) this.check(name, record)
  }

  /** Shows every fault at once. */
  validate(): void {
    for (const [name, record] of this.fields) this.check(name, record)
  }

  addApiErrors(refusals?: readonly FieldRefusal[] | null): void {
    for (const { name = '', errorType } of refusals ?? []) {
      const record = this.fields.get(serverNames.get(name) ?? name)
      if (!record) continue
      record.apiError = errorType
      record.valid = false
    }
  }

  setInput(name: string, input: FieldInput | null): void {
    if (input) this.inputs.set(name, input)
    else this.inputs.delete(name)
  }

  /** Focuses the text field that stands after this one. False when it was the last. */
  focusAfter(name: string): boolean {
    const current = this.inputs.get(name)
    const inputs = this.inputsInOrder()
    const next = current && inputs[inputs.indexOf(current) + 1]
    next?.focus()
    return next !== undefined
  }

  /** What sends the form. The answer takes it away again. */
  setButton(press: () => void): () => void {
    this.button = press
    return () => {
      if (this.button === press) this.button = undefined
    }
  }

  /** As the return key of the last field does in a browser. */
  pressButton(): void {
    this.button?.()
  }

  /** Fields that came later may stand between older ones, so the screen tells the order. */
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
    // Whoever repeats this field is right or wrong by it, once it has been filled.
    for (const [other, repeating] of this.fields) {
      const repeats = repeating.options?.compareTo === name || record.options?.beingCompared === other
      if (!repeats || (repeating.value === '' && record.value !== '')) continue
      settle(repeating, this.failedCheck(other, repeating, name), silent || !repeating.value)
    }
  }

  /** The name of the first check that the value fails; it stands for the message too. */
  private failedCheck(name: string, record: FieldRecord, compareTo = record.options?.compareTo): string | undefined {
    const { value, options = {} } = record
    if (options.required && isMissing(name, value)) return 'required'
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
