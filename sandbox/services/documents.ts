/*
 * Takes a user's proof document, checks it and records it on the account. The checks throw before
 * anything is stored, so a refused upload leaves the account as it was. Only a new id is kept, not
 * the file's data.
 */
import { randomInt } from 'node:crypto'
import { text } from '@sandbox/http/parameters'
import { errorBody, Refusal } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import { file } from '@sandbox/http/upload'

const proofTypes = ['ID', 'ADDRESS', 'OTHERS']
const refusal = (code: string, value: string) => new Refusal(errorBody(code, value), 400)

export const documentServices: readonly Service[] = [
  service({
    name: 'uploadDocuments',
    at: 'POST document/upload',
    session: 'needed',
    reads: { file, proofType: text, expiresOn: text },
    answer({ session, params }) {
      // Covers both a missing file and one of zero bytes.
      if (!params.file?.data.length) throw refusal('FILE_MISSING', 'Choose a file to upload')
      if (!/^(image\/.+|application\/pdf)$/.test(params.file.type))
        throw refusal('FILE_TYPE', 'The file must be an image or a PDF')
      if (!proofTypes.includes(params.proofType)) throw refusal('PROOF_TYPE', 'Unknown document type')
      // The date is optional: empty text passes, as does the form `31/12/2030`.
      if (!/^(\d\d\/\d\d\/\d{4})?$/.test(params.expiresOn)) throw refusal('EXPIRY_DATE', 'Unreadable expiry date')
      // The upper bound is excluded, so the largest id is 2,147,483,647, which fits a signed
      // 32-bit integer.
      const id = randomInt(1, 2 ** 31)
      session.account.uploads.push(id)
      // A real review would take days; here a proof of ID is good at once.
      if (params.proofType === 'ID' && session.account.documents !== 'PENDING') session.account.documents = 'GOOD'
      return { id }
    },
  }),
]
