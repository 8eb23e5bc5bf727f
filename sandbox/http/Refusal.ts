export interface Placeholder {
  name: string
  value: string | number
}

/** A refusal. It reaches the client as a readable body, with HTTP 200 by default. */
export class Refusal extends Error {
  readonly body: Record<string, unknown>
  readonly status: number

  constructor(body: Record<string, unknown>, status = 200) {
    super('Refused')
    this.body = body
    this.status = status
  }
}

export const errorBody = (code: string, value: string, placeholders?: readonly Placeholder[]) => ({
  Error: { code, value, ...(placeholders && { placeholders }) },
})

/** Clients see a rejected promise. */
export const refuse = (code: string, value = '', placeholders?: readonly Placeholder[]): never => {
  throw new Refusal(errorBody(code, value, placeholders))
}

/** Clients see a resolved promise and read `errType`. */
export const refuseTyped = (errType: string, details = '', more: Record<string, unknown> = {}): never => {
  throw new Refusal({ errType, details, ...more })
}

export const refuseWith = (status: number, code: string, value = ''): never => {
  throw new Refusal(errorBody(code, value), status)
}
