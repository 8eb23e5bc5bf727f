/**
 * The least that a server may answer a request with, and the other forms of its replies. What the app then relies on
 * stands in `reads`, as `toMatchObject` takes it.
 */
export interface LeastReplies {
  request: string
  /** For a push, which nobody has asked for: receives it. */
  ask: (push: unknown) => Promise<unknown>
  replies: readonly LeastReply[]
}

interface LeastReply {
  /** What is special about it: "without a balance", "amounts as texts". */
  form: string
  /** The body: a text as it is, anything else as JSON. */
  reply: unknown
  status?: number
  /** What the request resolves with. */
  reads?: unknown
  /** For a refusal: members of its `RefusedError`. */
  refusal?: object
}

/** For a request that only has to be carried out. */
export const confirmed: LeastReplies['replies'] = [
  { form: 'a status', reply: { status: 'SUCCESS' }, reads: { status: 'SUCCESS' } },
  { form: '"OK"', reply: { status: 'OK' }, reads: { status: 'SUCCESS' } },
  { form: 'an empty record', reply: {}, reads: { status: 'SUCCESS' } },
  { form: 'an empty body', reply: '', reads: { status: 'SUCCESS' } },
]
