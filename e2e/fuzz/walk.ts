/*
 * Takes one customer through the app as a series of named visits, each handed to `round.visit`.
 * Registration is opened before the login; the pages, modals, pushes and bet come after it. Route
 * arguments, the account id and the picks are all read from the sandbox's world, while clicks and
 * modal openers are sent to the page as source text.
 */
import { pageNames } from '@/base/routeTable'
import { modalStops, picksOf, routeStops } from '../tour/stops'
import type { Round } from './Round'

/**
 * Includes the first tab, which is never clicked: with six visible tabs, the clicks go to indexes
 * 1, 2 and 3, named "tab 2" to "tab 4".
 */
const tabsPerStop = 4

/** The demo accounts that differ in what they are shown, and that a password alone logs in. */
export const walkers =
  `alex heavy bonus empty rookie unverified scan review steps docv nomail update details terms timeout
  lifetime video papers limits layouts sam`.split(/\s+/)

/** The modals that show what the server sent. */
const modals = ['betslip', 'eventSearch', 'casinoSearch', 'more', 'cms', 'documentUpload', 'spinWheel'] as const

const pushesTo = (accountId: number) => [
  { AccountBalanceUpdate: { amount: 1200, currency: 'USD' } },
  { OpenbetsCount: { total: 3 } },
  { BetUpdate: { betId: 1, status: 'WIN' } },
  { CalculateCashoutResponse: { cashoutResult: [{ betId: 1, status: 'OK', cashoutValue: 5 }] } },
  { AccountRegistrationStatusUpdate: { status: 'VERIFIED' } },
  { PaymentRegistrationUpdate: { id: 1, type: 'DEBIT' } },
  { DepositCompletionUpdate: { description: 'FAILED', depositId: 1, errorCode: 'DECLINED' } },
  { WithdrawalCompletionUpdate: { recipientAccountId: accountId, status: 'WITHDRAWAL_APPROVED' } },
  { W2GEvent: { displayW9FormLink: false, type: 'TYPE1', gameType: 'SLOT' } },
]

/** Opens every page and the modals as this customer, takes a push of each kind, and places a bet. */
export async function walk(round: Round, username: string): Promise<void> {
  const { sandbox, control } = round.journey
  const { world } = sandbox
  await round.visit('the start', () => round.start())
  await visitModal(round, 'registration')
  await round.visit(`the login of ${username}`, () => round.logIn(username))
  for (const name of [...pageNames, 'POPULAR' as const]) {
    // A page with no entry in `routeStops` is opened with `undefined` as its second argument.
    await round.visit(name, () => round.navigate(name, routeStops[name]?.(world)))
    await visitTabs(round, name, 'main')
    await dismiss(round)
  }
  for (const name of modals) await visitModal(round, name)
  await round.visit('the pushes', async () => {
    // The username must exist in the world, since the id is read without a check. The pushes go
    // out one after another, all within a single visit.
    for (const message of pushesTo(world.accounts.find(username)!.id)) await control('push', { username, message })
  })
  await dismiss(round)
  await round.visit('the filled betslip', () => fillSlip(round))
  // Depends on the visit before it, which puts the picks and their stakes in the slip.
  await round.visit('the placed bet', () => round.finish('appExports.core.betslip.placebet()'))
}

/** Three picks, with this stake on each single. A pick is missing if its event was refused. */
export const fillSlip = (round: Round, stake = '5') =>
  round.call(`
    const { betslipStore, core, nodeCache, selectionController } = appExports
    for (const { id } of ${JSON.stringify(picksOf(round.journey.sandbox.world, 3))})
      if (nodeCache.getSelection(id)) selectionController.pressPrice(nodeCache.getSelection(id))
    betslipStore.openSlip()
    core.betslip.onChangeSinglesStake('${stake}')`)

async function visitModal(round: Round, name: keyof typeof modalStops): Promise<void> {
  // `open` holds the source of a function, so it is wrapped in parentheses and called inside the
  // page.
  await round.visit(`the modal ${name}`, () => round.call(`(${modalStops[name].open})(appExports)`))
  await visitTabs(round, `the modal ${name}`, '[aria-modal]')
  await dismiss(round)
}

async function visitTabs(round: Round, stop: string, root: string): Promise<void> {
  // This is source text, not a list of elements, so each use queries the page anew. The count is
  // taken once, and `?.` skips a click if an earlier one has left fewer tabs.
  const tabs = `[...document.querySelectorAll('${root} [role=tab]')].filter((each) => each.checkVisibility())`
  const count = Math.min(tabsPerStop, await round.journey.page.evaluate<number>(`${tabs}.length`))
  for (let at = 1; at < count; at++)
    await round.visit(`${stop}, tab ${at + 1}`, () => round.call(`${tabs}[${at}]?.click()`))
}

const dismiss = (round: Round) => round.call(`document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }))`)
