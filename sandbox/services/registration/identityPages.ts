import { framedPage, isTrustedOriginSource } from '@sandbox/http/framedPage'
import { appOf } from '@sandbox/http/origins'
import { text } from '@sandbox/http/parameters'
import { Redirect } from '@sandbox/http/Redirect'
import { refuse } from '@sandbox/http/Refusal'
import { service, type Service } from '@sandbox/http/service'
import { decide, type PageCheck, type Verdict } from '@sandbox/world/registration/IdentityChecks'
import type { World } from '@sandbox/world/World'
import { scriptLiteral } from '@/core/wire/pageBridge'

interface Provider {
  at: Service['at']
  title: string
  isOpen(world: World, token: string): boolean
  /** Records the verdict and gives the link that leads back. */
  finish(world: World, token: string, verdict: Verdict, site: string): string
}

/** A page whose check the server opened for an account. */
const checkPage = (back: (check: PageCheck, world: World) => string): Pick<Provider, 'isOpen' | 'finish'> => ({
  isOpen: (world, token) => world.identity.unansweredPage(token) !== undefined,
  finish: (world, token, verdict) => back(Object.assign(world.identity.unansweredPage(token)!, { verdict }), world),
})

const scanning = (world: World, token: string) =>
  world.accounts.all.find(
    ({ registration }) =>
      registration.documentVerifyUrl === `/docv/${token}` && registration.registrationStatus === 'UNVERIFIED',
  )

const providers: Record<string, Provider> = {
  autodoc: {
    at: 'GET root/adhf/Home/Redirect',
    title: 'Document check',
    ...checkPage(
      ({ verdict, requestId }) =>
        `app://autodoc?status=${verdict === 'pass' ? 'passed' : 'failed'}&requestId=${requestId}`,
    ),
  },
  idcomply: {
    at: 'GET root/idcomply',
    title: 'Photo ID check',
    ...checkPage(({ token }) => `app://idcomply?token=${token}`),
  },
  journey: {
    at: 'GET root/kyc/journey',
    title: 'Identity verification',
    ...checkPage(({ account, verdict = 'fail' }, world) => {
      decide(account, verdict)
      world.accounts.registrationChanged(account)
      return `app://kyc?hlx_kyc=true&status=${verdict === 'fail' ? 'fail&error=rejected' : 'success'}`
    }),
  },
  docv: {
    at: 'GET root/docv/:token',
    title: 'Scan your document',
    isOpen: (world, token) => scanning(world, token) !== undefined,
    finish(world, token, verdict, site) {
      const account = scanning(world, token)!
      account.registration.registrationStatus = 'PENDING_DOCV_RESULT'
      setTimeout(() => {
        if (verdict !== 'review') decide(account, verdict)
        world.accounts.registrationChanged(account)
      }, world.identity.scanDelay).unref()
      return `${site}/en-us/home`
    },
  },
}

const verdicts = { pass: 'Pass', fail: 'Fail', review: 'Review' }

const body = (provider: string, token: string) => `
  <p>A real provider would now look at you and your document. Choose what it finds.</p>
  ${provider === 'docv' ? '<p><button id="camera">Use the camera</button></p><video autoplay playsinline muted hidden width="240"></video>' : ''}
  <p>${Object.entries(verdicts)
    .map(([verdict, label]) => `<button data-verdict="${verdict}">${label}</button>`)
    .join(' ')}</p>
  <p role="status"></p>
  <script>
    const say = (text) => (document.querySelector('[role=status]').textContent = text)
    document.querySelector('#camera')?.addEventListener('click', async () => {
      try {
        Object.assign(document.querySelector('video'), { srcObject: await navigator.mediaDevices.getUserMedia({ video: true }), hidden: false })
      } catch {
        say('No camera is available.')
      }
    })
    const leave = (link) => {
      if (parent !== window || !appBridge.inBrowser) return appBridge.navigate(link)
      // A tab that the web app opened returns to that app's origin, where the session is. A phone's browser has no referrer.
      const origin = /^http/.test(document.referrer) && new URL(document.referrer).origin
      location.href = origin && (${isTrustedOriginSource})(origin) ? origin + '/?link=' + encodeURIComponent(link) : link
    }
    for (const button of document.querySelectorAll('[data-verdict]'))
      button.addEventListener('click', async () => {
        const body = JSON.stringify({ ...${scriptLiteral({ provider, token })}, verdict: button.dataset.verdict })
        const reply = await fetch('/identity/verdict', { method: 'POST', headers: { 'content-type': 'application/json' }, body }).then((answer) => answer.json(), () => ({}))
        if (reply.link) leave(reply.link)
        else say('That did not work. Start the check again in the app.')
      })
  </script>`

/** The pages of the identity providers. */
export const identityPageServices: readonly Service[] = [
  ...Object.entries(providers).map(([name, { at, title, isOpen }]) =>
    service({
      name: 'identityPage',
      at,
      session: 'none',
      reads: { token: text, tokenId: text },
      answer({ world, params, site, provider }) {
        const token = params.token || params.tokenId
        // This link is the operator's, and leads to another host, where the page needs the camera.
        if (name === 'docv' && provider !== site && site === appOf(site))
          return new Redirect(`${provider}/docv/${encodeURIComponent(token)}`)
        return isOpen(world, token)
          ? framedPage(title, body(name, token))
          : framedPage('This check is over', '<p>Start a new one in the app.</p>', 410)
      },
    }),
  ),
  service({
    name: 'identityVerdict',
    at: 'POST root/identity/verdict',
    session: 'none',
    reads: { provider: text, token: text, verdict: text },
    // The page calls under the provider's name, so the operator's site is the other one.
    answer({ world, params: { provider: name, token, verdict }, provider: site }) {
      const provider = Object.hasOwn(providers, name) ? providers[name] : undefined
      if (!provider?.isOpen(world, token) || !Object.hasOwn(verdicts, verdict))
        return refuse('NOT_FOUND', 'There is no such check')
      return { link: provider.finish(world, token, verdict as Verdict, site) }
    },
  }),
]
