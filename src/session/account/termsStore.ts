import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { session } from '@/core/session'
import { apiService } from '@/net/apiService'
import { CriticalRequest } from '@/net/CriticalRequest'
import { sportsbookApi } from '@/net/sportsbookApi'
import { showAlert } from '@/ui/overlays/showAlert'

/** The terms that a customer has to accept when they have changed. Loaded with the modal that asks for it. */
export const termsStore = {
  terms: new Resource(fetchTermsText),

  termsAcceptance: new CriticalRequest({
    send: () => sportsbookApi.acceptTermsAndConditions(),
    verdict: ({ Response }) => (Response.status === 'OK' ? 'confirmed' : 'refused'),
    holds: async () => (await session.refresh())?.termsAndConditions,
  }),

  async acceptTandC(): Promise<void> {
    const { kind } = await termsStore.termsAcceptance.run()
    if (kind === 'confirmed') {
      session.update({ termsAndConditions: true })
      await session.refresh()
    } else if (kind !== 'ignored') showAlert('Error', 'Error updating terms and conditions')
  },
}

async function fetchTermsText(): Promise<string> {
  const terms = Globals.Features('api.v3')
    ? await apiService.getTermsAndConditions(Globals.Features('account.tandcTypes.registration'))
    : (await sportsbookApi.getTermsAndConditions()).TermsAndConditions
  return terms.text
}
