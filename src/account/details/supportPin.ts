import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** Six digits that change every minute. Support derives the same from the account id and the key. */
export function generate6DigitPIN(accountId: number, key: string, now = new Date()): string {
  const digest = bytesToHex(sha256(utf8ToBytes(`${now.toISOString().slice(0, 16)}${accountId}${key}`)))
  return String(Number.parseInt(digest.slice(0, 6), 16) % 1_000_000).padStart(6, '0')
}
