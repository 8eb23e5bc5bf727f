import { runInNewContext } from 'node:vm'
import { domainStore } from '@/config/domainStore'
import type { PaymentForm } from '@/net/replies/payments'
import { claimOfUrl } from './claimOfUrl'
import { pairFormFields, submitForm } from './formFields'
import { formPostHandler } from './formPostHandler'
import type { GatewayHandler } from './GatewayPage'
import { ilixiumHandler } from './ilixiumHandler'
import { payNearMeHandler } from './payNearMeHandler'
import { paysafeHandler } from './paysafeHandler'

const site = `https://${domainStore.webDomain}`

test.each([
  [`${site}/en-us/deposit/confirm?rid=route.deposit.confirm`, 'success'],
  [`${site}/back?status=OK`, 'success'],
  [`${site}/back?status=SUCCESS&reason=%44ECLINED`, 'failure'],
  [`${site}/deposit/pending`, 'pending'],
  [`${site}/back?TOKEN=BOOKING`, undefined],
  [`${site}/deposit/confirmation`, undefined],
  [`${site}/back?status=OK&x=%E0%A4%A`, undefined],
  [`${site}.evil.example/deposit/confirm`, undefined],
  [`${site}@evil.example/deposit/confirm`, undefined],
  [`https://evil.example/OK?next=${site}/deposit/confirm`, undefined],
  [`${site.replace('https', 'http')}/deposit/confirm`, undefined],
])('%s claims %s', (url, claim) => {
  expect(claimOfUrl(url)).toBe(claim)
})

test.each([
  ['a,b,token', 'x,y,Basic t', { a: 'x', b: 'y', token: 't' }],
  ['name,city', 'Smith, John,Paris', { name: 'Smith, John', city: 'Paris' }],
  ['json,token', '{"sum":"$1,250,000.00"},Basic t', { json: '{"sum":"$1,250,000.00"}', token: 't' }],
  ['a,b,a', 'x,y,z', { a: 'z', b: 'y' }],
  ['a', '', {}],
])('the fields %s with %s', (formFields, formFieldsPrefill, fields) => {
  expect(Object.fromEntries(pairFormFields({ formFields, formFieldsPrefill }))).toEqual(fields)
})

test('a form is posted without a page, but never over plain HTTP', () => {
  const ask = jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response('{}'))
  for (const url of ['http://pay.example/', 'https://pay.example/'])
    submitForm({ url, formFields: 'a,token', formFieldsPrefill: 'x,Basic t' })
  const sent = ask.mock.calls.map(([url, options]) => [url, ...(options!.body as unknown as Iterable<unknown>)])
  ask.mockRestore()
  expect(sent).toEqual([['https://pay.example/', ['a', 'x'], ['token', 't']]])
})

const hostile = `'"\`\\</script><script>alert(1)//<!--\u2028$&\${1}`
const script = 'https://checkout.velmora.example/a.js?</script>'

const pages: [string, GatewayHandler, PaymentForm][] = [
  [
    'Paysafe',
    paysafeHandler,
    { formFields: 'requestJson,token', formFieldsPrefill: `${JSON.stringify({ hostile })},Basic ${hostile}` },
  ],
  [
    'PayNearMe',
    payNearMeHandler,
    { formFields: 'pnmInitBaseObject', formFieldsPrefill: JSON.stringify({ order_token: hostile }) },
  ],
  ['Ilixium', ilixiumHandler, { merchantId: hostile, requestKey: hostile, digest: hostile }],
  ['form', formPostHandler, { formFields: hostile, formFieldsPrefill: hostile }],
]

/** Runs a page's script, and returns every text that it hands to the provider or writes into a form. */
function valuesOf(html: string): unknown[] {
  const values: unknown[] = []
  const take = (...given: unknown[]) =>
    values.push(...given.flatMap((each) => (typeof each === 'object' ? Object.values(each!) : each)))
  const parent = { appendChild: (child: { onload?: () => void }) => child.onload?.() }
  const window: Record<string, unknown> = {
    addEventListener: (_: string, run: () => void) => run(),
    document: { head: parent, body: parent, createElement: () => ({ append: take }) },
    HTMLFormElement: { prototype: { submit() {} } },
    paysafe: { checkout: { setup: take } },
    PNM: { init: take, launch() {} },
    appBridge: { post: take },
  }
  window.window = window
  runInNewContext(/<script>(.*)<\/script>/s.exec(html)![1]!, window)
  return values
}

test.each(pages)(
  'values written into the %s page are read back exactly and can’t end its script',
  (_, handler, reply) => {
    const html = handler.getHtml({ ...reply, url: script }, 'deposit')!
    expect(html.match(/<\/?script|<!--/g)).toEqual(['<script', '</script'])
    expect(valuesOf(html)).toContain(hostile)
  },
)

test.each(pages)('the %s page is not built with a URL that may not be trusted', (_, handler, reply) => {
  const urls = ['javascript:alert(1)', 'http://checkout.velmora.example/a.js']
  if (handler.onSuccess) urls.push('https://checkout.velmora.example.evil.example/a.js', 'http://localhost/a.js')
  const built = urls.map((url) => handler.getHtml({ ...reply, url }, 'deposit') ?? '')
  expect(built.filter((html, index) => html.includes(urls[index]!))).toEqual([])
  // A page that can't load its provider's script says so.
  for (const html of built.filter(Boolean)) expect(valuesOf(html)).toContain('PAYMENT_ERROR')
})
