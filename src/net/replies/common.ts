import { is, membersOf } from '@/core/wire/checks'
import { read, recordOf, withDefault, type Reader } from '@/core/wire/readers'

// In all reply types, times are epoch milliseconds unless a comment says otherwise.

export interface StatusReply {
  /** "SUCCESS", or why not. */
  status: string
}

/** "SUCCESS", which some servers call "OK", or why not. */
export const readStatus: Reader<string> = (value) => {
  const status = read.code(value)
  return status === 'OK' ? 'SUCCESS' : status
}

/** An empty body says as much as an empty record. */
export const orNoBody =
  <T>(reader: Reader<T>): Reader<T> =>
  (reply) =>
    reader(reply === '' ? {} : reply)

/** Success comes as "SUCCESS", as "OK", as an empty record or as an empty body. */
export const readStatusReply: Reader<StatusReply> = orNoBody((reply) => {
  if (!is.record(reply)) return undefined
  const status = Object.keys(reply).length ? readStatus(reply.status) : 'SUCCESS'
  return status === undefined ? undefined : { ...reply, status }
})

/** For requests that any reply confirms, unless it is a refusal or names another status. */
export const readAccepted = orNoBody(recordOf({ status: withDefault(readStatus, 'SUCCESS') }))

/** What a service says in words: "SMS token was sent". A page comes from a gateway. */
export const readWords: Reader<string> = (reply) =>
  is.text(reply) && !reply.trimStart().startsWith('<') ? reply : undefined

/** The same from a service that may also confirm in words, with `true` or with the status 200. */
export const readConfirmed: typeof readAccepted = (reply) => {
  const isConfirmed = reply === true || readWords(reply) !== undefined || Number(membersOf(reply).status) === 200
  return readAccepted(isConfirmed ? {} : reply)
}

/** Empty where the reply doesn't say how it went: it is then no success. */
export const readOutcome = orNoBody(recordOf({ status: withDefault(readStatus, '') }))

/** A record that some servers send inside another one, by this name. */
export const unwrapped =
  <T>(name: string, reader: Reader<T>): Reader<T> =>
  (reply) =>
    reader((is.record(reply) && reply[name]) || reply)

/** By request name: what reads its reply. The sandbox's answers are typed by the same tables. */
export type ReplyReaders = Readonly<Record<string, Reader<unknown>>>

/** Has no call signature, so that whoever sends the request is told to add a reader of its name in `net/replies`. */
export interface RequestWithoutReader {}
