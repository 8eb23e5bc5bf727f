/*
 * Judges whether a session may bet from where its device says it is. A proof must carry a licence
 * from issueLicence and one of the session's geo tokens; approve turns a good one into a
 * time-limited approval. A bet then passes check on that approval alone, or on a proof of its own.
 * The outcome is kept on the session: the approval, the two newest geo tokens and the nonces
 * already used.
 */
import booleanPointInPolygon from '@turf/boolean-point-in-polygon'
import type { Account } from './accounts/Account'
import { randomToken } from './accounts/digest'
import type { Session } from './accounts/Session'
import type { Clock } from './Clock'

const minute = 60_000
const freshFor = 2 * minute

/** New Jersey, roughly: west along the Delaware, then back along the Hudson and the shore. */
const permitted = {
  type: 'Polygon' as const,
  coordinates: [
    [
      [-75.56, 39.63],
      [-75.2, 39.87],
      [-75.07, 39.98],
      [-74.72, 40.15],
      [-75.2, 40.69],
      [-75.13, 40.98],
      [-74.69, 41.36],
      [-73.9, 41.0],
      [-74.03, 40.68],
      [-74.25, 40.5],
      [-73.96, 40.45],
      [-74.08, 39.75],
      [-74.9, 38.92],
      [-75.3, 39.3],
      [-75.56, 39.63],
    ],
  ],
}

type LocationRefusal =
  | 'LOCATION_DATA_NOT_AVAILABLE'
  | 'EXCLUDED_STATE'
  | 'GEOCOMPLY_REJECTED'
  | 'GEOCOMPLY_REPLAY_ATTACK'

/** Decides from the device's location proof whether betting is allowed. */
export class Location {
  /**
   * Each instance draws its own key, so licences issued by an earlier one no longer match.
   */
  readonly #key = randomToken()
  required = true
  nextCheckMs = 15 * minute
  readonly #clock: Clock

  constructor(clock: Clock) {
    this.#clock = clock
  }

  /** Dates the proof that is made with it: the device's clock may be wrong. */
  issueLicence = (): string => `${this.#key}.${this.#clock.now()}`

  /** Approves the session for a limited time, or returns the reason for refusing. */
  approve(session: Session, blackbox: string): { until: number } | { refusal: LocationRefusal } {
    const refusal = this.required ? this.#judge(session, blackbox) : undefined
    if (refusal) {
      // A failed proof also cancels an approval that was still running.
      session.approval = undefined
      return { refusal }
    }
    const until = this.#clock.now() + this.nextCheckMs
    session.approval = { until, blackbox }
    session.geoCheckWanted = false
    // Keeps the newest token and adds one: [a] becomes [a, b], then [b, c], so a token outlives
    // one approval but not two.
    session.geoTokens = [...session.geoTokens.slice(-1), randomToken()]
    return { until }
  }

  /** For bets and cash-outs: a valid approval is enough, else the attached proof decides. */
  check(session: Session, blackbox: string): LocationRefusal | undefined {
    if (!this.required || this.isApproved(session)) return undefined
    return this.#judge(session, blackbox)
  }

  /**
   * The end is exclusive: approved at 0 for 15 minutes, a session is no longer approved at 900,000
   * ms.
   */
  isApproved = ({ approval }: Session) => approval !== undefined && approval.until > this.#clock.now()

  /**
   * A session that has no approval is asked only if geoCheckWanted is set.
   */
  needsCheck = (session: Session) =>
    this.required && (session.geoCheckWanted || (session.approval !== undefined && !this.isApproved(session)))

  #judge(session: Session, blackbox: string): LocationRefusal | undefined {
    if (!blackbox) return 'LOCATION_DATA_NOT_AVAILABLE'
    const proof = readProof(blackbox)
    if (!proof || !this.#belongs(proof, session, session.account)) return 'GEOCOMPLY_REJECTED'
    if (!booleanPointInPolygon([proof.lng, proof.lat], permitted)) return 'EXCLUDED_STATE'
    if (session.usedNonces.has(proof.nonce)) return 'GEOCOMPLY_REPLAY_ATTACK'
    // Recorded last, so that a proof refused for another reason does not use up its nonce.
    session.usedNonces.add(proof.nonce)
    return undefined
  }

  #belongs(proof: Proof, session: Session, account: Account) {
    // Without a date after the dot, Number gives NaN, the age comparison is false and the licence
    // is refused.
    const [key, issuedAt] = proof.licence.split('.')
    return (
      key === this.#key &&
      proof.userId === String(account.id) &&
      session.geoTokens.includes(proof.geoToken) &&
      this.#clock.now() - Number(issuedAt) < freshFor
    )
  }
}

interface Proof {
  licence: string
  userId: string
  geoToken: string
  lat: number
  lng: number
  nonce: string
}

function readProof(blackbox: string): Proof | undefined {
  try {
    const proof = JSON.parse(Buffer.from(blackbox, 'base64url').toString('utf8')) as Partial<Proof> | null
    const texts = [proof?.licence, proof?.userId, proof?.geoToken, proof?.nonce]
    const numbers = [proof?.lat, proof?.lng]
    // Empty strings fail, and so do coordinates sent as strings. The optional chaining above
    // covers a blackbox that holds the JSON value null.
    const good = texts.every((text) => typeof text === 'string' && text) && numbers.every(Number.isFinite)
    return good ? (proof as Proof) : undefined
  } catch {
    return undefined
  }
}
