import { domainStore } from '@/config/domainStore'
import { isRecord } from '@/config/mergeLayers'
import { refusalOf } from '@/core/errors'
import { send } from '@/core/transport'
import { path, serialize } from '@/core/url'
import { ApiBase } from './ApiBase'
import type { CashoutOffer } from './replies'
import { anything, get, list, post, record, remove, session, type ServiceRequest } from './serviceRequest'
import { getAddressAutocompleteKey, serviceRequests } from './serviceRequests'

type Operations = {
  [Name in keyof typeof serviceRequests]: (
    ...values: Parameters<(typeof serviceRequests)[Name]>
  ) => Promise<ReturnType<ReturnType<(typeof serviceRequests)[Name]>['reply']>>
}

export interface AutoCashoutOutcome {
  success: boolean
  errorType?: string
  errorDetails?: string
}

/** The few requests that do more than one row of the table can say. */
class ApiService extends ApiBase {
  getAddressAutocompleteKey = getAddressAutocompleteKey

  /** An offer that can't be had is no offer: never rejects. */
  calculateCashout = async (betIds: readonly (string | number)[]): Promise<CashoutOffer[]> => {
    try {
      const reply = await this.ask(
        post('api', '/calculateCashout', record<{ CalculateCashoutResponse: { cashoutResult?: unknown } }>, {
          text: serialize({ betIds }),
          headers: { Accept: 'application/json', ...session() },
        }),
      )
      return list<CashoutOffer>(reply.CalculateCashoutResponse?.cashoutResult)
    } catch {
      return []
    }
  }

  /** Never rejects. */
  autoCashout = (request: Readonly<Record<string, unknown>>): Promise<AutoCashoutOutcome> =>
    this.preorder(post('baseApi', '/cashout/preorder', anything, { json: request }))

  /** Never rejects. */
  resetAutoCashout = (betId: string | number): Promise<AutoCashoutOutcome> =>
    this.preorder(remove('baseApi', path`/cashout/preorder?betId=${betId}`, anything))

  /** Only one provider of games needs to be told; for the others nothing is sent, and the answer is false. */
  closeRealityCheck = (aggregator = ''): Promise<unknown> | false =>
    aggregator === 'EVOLUTION' && this.ask(get('site', '/evolution/realitycheck/close', anything))

  /** Resolves with the raw reply. The HTTP client writes the content type, which holds the border between the parts. */
  updateSocialProfileImage = (form: FormData): Promise<unknown> =>
    send(`${domainStore.endpoints.social}/profile/image/upload`, {
      method: 'POST',
      headers: { Accept: 'application/json', ...session() },
      body: form,
    })

  /** `status` is the HTTP status; `id` names the stored document. */
  uploadDocuments = async (form: FormData): Promise<{ status: number; id?: string | number }> => {
    const reply = await send(`${domainStore.endpoints.document}/upload`, {
      method: 'POST',
      headers: session(),
      body: form,
    })
    const id = isRecord(reply) ? reply.id : undefined
    return { status: 200, ...(typeof id === 'string' || typeof id === 'number' ? { id } : {}) }
  }

  async ask<Reply>({ url, reply, ...options }: ServiceRequest<Reply>): Promise<Reply> {
    return reply(await this.rest(url, options))
  }

  private async preorder(request: ServiceRequest<unknown>): Promise<AutoCashoutOutcome> {
    try {
      await this.ask(request)
      return { success: true }
    } catch (failure) {
      const { errType, details } = refusalOf(failure)
      return { success: false, ...(errType && { errorType: errType }), ...(details && { errorDetails: details }) }
    }
  }
}

function createService(): ApiService & Operations {
  const service = new ApiService()
  const operations = Object.entries(serviceRequests).map(([name, build]) => [
    name,
    // A value that fits no address rejects like any other failure.
    async (...values: never[]) => service.ask((build as (...given: never[]) => ServiceRequest<unknown>)(...values)),
  ])
  return Object.assign(service, Object.fromEntries(operations) as Operations)
}

/** The newer services: one operation for each row of the table, and those above. */
export const apiService = createService()
