import assert from 'node:assert/strict'
import type { Locator, Page, WebSocketRoute } from 'playwright-core'
import { journey, type Journey } from '../journey'
import { button } from '../steps/controls'
import { holdReplies } from '../steps/holdReplies'
import { logIn, logInWhenAsked, logOut, openAs } from '../steps/session'

const markup = '<img src=x onerror=alert(1)><b>Hi</b>'

const memberOf = ({ sandbox: { world } }: Journey, username: string) =>
  world.community.memberOf(world.accounts.find(username)!)

/** The page's list is virtualised, so what is far down does not exist yet. */
async function scrollTo(page: Page, target: Locator): Promise<void> {
  await page.mouse.move(195, 400)
  for (let turn = 0; turn < 40; turn++) {
    if (await target.isVisible()) {
      // The list may hand the row to another container meanwhile; the next turn finds it there.
      const isReached = await target.scrollIntoViewIfNeeded({ timeout: 2_000 }).then(
        () => true,
        () => false,
      )
      if (isReached) return
    } else await page.mouse.wheel(0, 300)
    await target.waitFor({ timeout: 300 }).catch(() => undefined)
  }
  throw new Error(`Never reached ${String(target)}`)
}

journey('social: a customer follows somebody, copies their parlay and places it', async (journey) => {
  const { page, home, control, sandbox } = journey
  await control('prices', { running: false })
  const sam = memberOf(journey, 'sam')
  const [shared] = sandbox.world.sharedBets.of(sam)
  await page.goto(`${home}#/social`)
  await logInWhenAsked(page, 'jo')

  await button(page, 'Follow SharpShooter').first().click()
  await button(page, 'Following SharpShooter').nth(1).waitFor()
  // Their own place on the leaderboard has nothing to follow.
  await page.getByText('JerseyParlay').first().waitFor()
  assert.equal(await button(page, 'Follow JerseyParlay').count(), 0)
  await scrollTo(page, button(page, 'Following'))
  await button(page, 'Following').click()
  await page.getByText(shared!.combo.selections[0]!.market.event.record.name).first().waitFor()
  await button(page, 'Place Bet').first().click()

  const stake = page.getByLabel(/^Bet, \d Team Parlay/)
  await stake.click()
  for (const key of ['5', 'Done']) await button(page, key).click()
  await button(page, /^(Place bet|Updating Geolocation)/).click({ position: { x: 12, y: 12 } })
  await page.getByRole('heading', { name: '1 bet accepted' }).waitFor()
  const [placed] = sandbox.world.bets.openOf(sandbox.world.accounts.find('jo')!)
  const idsOf = (selections: readonly { record: { id: number } }[]) => selections.map(({ record }) => record.id)
  assert.equal(placed!.referredBetId, shared!.id)
  assert.deepEqual(idsOf(placed!.legs.map(({ selection }) => selection)), idsOf(shared!.combo.selections))

  await button(page.getByRole('dialog'), 'Close')
    .last()
    .click({ position: { x: 20, y: 12 } })
  await button(page, /^(Rebet|Already Placed)$/).waitFor()
})

journey('social: nobody else is followed because the leaderboard comes late', async (journey) => {
  const { page } = journey
  const release = await holdReplies(page, '**/core/social/leaderboard*')
  await openAs(journey, 'alex', 'social')
  const recommended = button(page, 'Follow PuckLuck').last()
  const place = await recommended.boundingBox()
  release()
  await button(page, 'Follow FourthAndLong').waitFor()
  assert.deepEqual(await recommended.boundingBox(), place)
})

journey('social: two customers talk in one room, also after a broken connection', async (journey) => {
  const { page: alex, home, sandbox, control } = journey
  const context = await alex.context().browser()!.newContext({ viewport: alex.viewportSize() })
  try {
    const layouts = await context.newPage()
    memberOf(journey, 'alex').alias = markup
    let isDown = false
    let connection: WebSocketRoute | undefined
    await layouts.routeWebSocket(/chat-rooms/, (socket) => {
      if (isDown) return void socket.close()
      connection = socket
      socket.connectToServer()
    })
    // These two accounts start with the same bets.
    const enter = async (page: Page, username: string) => {
      await page.goto(`${home}#/social`)
      await logInWhenAsked(page, username)
      await scrollTo(page, button(page, /^Chat about/).first())
      await button(page, /^Chat about/)
        .first()
        .click()
      await page.getByRole('log').getByText('Who else is on this one?').waitFor()
    }
    const say = async (page: Page, text: string) => {
      await page.getByPlaceholder('Type a message').fill(text)
      await page.keyboard.press('Enter')
    }
    const seen = (page: Page, text: string) => page.getByRole('log').getByText(text, { exact: true })
    await Promise.all([enter(alex, 'alex'), enter(layouts, 'layouts')])

    // The games get their chips with the scoreboard that they switch, which comes with the first kick-off.
    const chips = button(alex, / vs /)
    assert.equal(await chips.count(), 0)
    const room = new URLSearchParams(alex.url().split('?')[1]).get('id')
    const [leg] = sandbox.world.sharedBets.findCombo(Number(room))!.selections
    await control('event', { eventId: leg!.market.event.record.id, action: 'start' })
    await chips.first().waitFor()

    await say(alex, `${markup}!`)
    await seen(layouts, `${markup}!`).waitFor()
    await seen(layouts, markup).waitFor()

    await say(alex, `${'Goal!\n'.repeat(30)}And that was the last one`)
    const end = layouts.getByRole('log').getByText('And that was the last one')
    await button(layouts, 'Show more').waitFor()
    assert.equal(await end.count(), 0)
    await button(layouts, 'Show more').click()
    await end.waitFor()

    isDown = true
    await connection!.close()
    await layouts.getByText('Connecting to the chat…').waitFor()
    await say(layouts, 'Still there?')
    await layouts.getByText('Your message may not have been sent').waitFor()
    await say(alex, 'You missed this')
    await seen(alex, 'You missed this').waitFor()

    isDown = false
    await seen(layouts, 'You missed this').waitFor()
    await button(layouts, 'Send').click()
    await seen(alex, 'Still there?').waitFor()
    assert.equal(await seen(layouts, `${markup}!`).count(), 1)
  } finally {
    await context.close()
  }
})

journey(
  'social: a private profile is in no list and has no page',
  async (journey) => {
    const { page, home } = journey
    const jo = memberOf(journey, 'jo')
    jo.isPrivate = true
    await page.goto(`${home}#/social`)
    await logInWhenAsked(page, 'alex')
    await button(page, 'Profile of SharpShooter').nth(1).waitFor()
    assert.equal(await page.getByText(jo.alias).count(), 0)

    await button(page, 'Profile of SharpShooter').first().click()
    await page.getByRole('heading', { name: 'SharpShooter' }).waitFor()
    await button(page, 'Bet to join').first().waitFor()
    await page.goto(`${home}#/user/${jo.id}`)
    await page.getByText('This profile is not available').waitFor()
  },
  { expected: /status of 404/ },
)

const chatWithUs = async (page: Page) => {
  await button(page, 'Open menu').click()
  await button(page, 'Chat With Us').click()
}

journey('social: a chat with support goes on when it is opened again, but not for the next customer', async (steps) => {
  const { page } = steps
  const frame = page.frameLocator('iframe[title="Support chat"]')
  const messenger = frame.frameLocator('iframe')
  const secret = messenger.getByText('My withdrawal of $613.57')
  const openChat = async () => {
    await chatWithUs(page)
    await messenger.getByText('How can we help?').waitFor()
  }
  const closeChat = () => button(page.getByRole('dialog', { name: 'Support chat' }), 'Close').click()
  await logIn(steps, 'alex')
  await openChat()
  await messenger.getByLabel('Message').fill('My withdrawal of $613.57')
  await button(messenger, 'Send').click()
  await messenger.getByText('Withdrawals are under Account').waitFor()
  await frame.locator('html').evaluate(async () => {
    document.cookie = 'chat=alex; SameSite=None; Secure; Partitioned'
    sessionStorage.setItem('chat', 'alex')
    await new Promise((resolve) => (indexedDB.open('chat').onsuccess = resolve))
  })
  await closeChat()
  await openChat()
  await secret.waitFor()
  await closeChat()

  await logOut(page, 'alex')
  await openChat()
  assert.equal(await secret.count(), 0)
  const left = await frame
    .locator('html')
    .evaluate(async () => [document.cookie, sessionStorage.getItem('chat'), (await indexedDB.databases()).length])
  assert.deepEqual(left, ['', null, 0])
})

for (const { profile, greeting, open = chatWithUs } of [
  { profile: undefined, greeting: 'Velmora Support' },
  { profile: 'chat-ada', greeting: 'Velmora Assistant' },
  { profile: 'chat-five9', greeting: 'Velmora Sandbox Support' },
  { profile: 'chat-livechat', greeting: 'Live Chat', open: (page: Page) => button(page, 'Start chat').click() },
])
  journey(
    `social: a visitor reaches support (${profile ?? 'default'})`,
    async ({ page, home }) => {
      await page.route(/\/chat\/\w+\.js/, (route) => route.abort(), { times: 1 })
      await page.goto(home)
      await open(page)
      // Five9's page is the provider's own and loads no script into ours.
      if (profile !== 'chat-five9') await button(page, 'Try again').click()
      const outer = page.frameLocator('iframe[title="Support chat"]')
      const chat = profile ? outer : outer.frameLocator('iframe')
      await chat.getByRole('heading', { name: greeting }).waitFor()
      if (profile === 'chat-ada') {
        await chat.getByRole('button', { name: 'Talk to a person' }).click()
        await chat.getByText('Hello Guest!').waitFor()
      }
      await chat.getByLabel('Message').fill('Where is my withdrawal?')
      await chat.getByRole('button', { name: 'Send' }).click()
      await chat.getByText('Withdrawals are under Account').waitFor()
      await button(page.getByRole('dialog', { name: 'Support chat' }), 'Close').click()
      await page.locator('iframe').waitFor({ state: 'detached' })
    },
    { world: { profile }, expected: /Failed to load resource/ },
  )
