/*
 * Tests login, one-time codes, password changes and the life of a session against a running
 * sandbox. Requests go over HTTP, while the world behind them is also reached directly to read
 * letters, look at accounts or move the clock. One sandbox serves all the tests, and none of them
 * resets it, so wrong guesses, changed passwords and clock time carry over from one to the next.
 * That is why many tests have an account of their own, and why a new one should not rely on an
 * account that another has blocked.
 */
import { request } from 'node:http'
import { sandboxForTests } from '@sandbox/test/client'
import { matches } from '@sandbox/world/accounts/digest'

let sandbox: Awaited<ReturnType<typeof sandboxForTests>>
beforeAll(async () => {
  sandbox = await sandboxForTests()
})
afterAll(() => sandbox.close())

/**
 * Further fields are spread last, so a password among them replaces the usual one. The reply holds
 * either Login or Error.
 */
const login = (username: string, more: Record<string, string> = {}) =>
  sandbox.form('login', { username, password: 'Sandbox123', ...more })

// Apart from the first two rows, the password is right and the refusal comes from a later check.
// The empty values for 'excluded' and 'timedout' are intended: clients then show their own text.
// 'strong' and 'twofa' are refused for sending no answers or code at all, which does not count as
// a wrong guess.
test.each([
  ['', 'USERNAME_EMPTY', 'Please enter username and password'],
  ['nobody', 'UNKNOWN_USERNAME', 'username does not exist'],
  ['suspended', 'PERMISSIONS_ERROR', 'Account status is SUSPENDED'],
  ['excluded', 'VALIDATION_ERROR', ''],
  ['timedout', 'TIMEOUT_ERROR', ''],
  ['migrated', 'MIGRATED_USER_NEEDS_PASSWORD_CHANGE', 'Your password has expired!'],
  ['daily', 'DAILY_SESSION_LIMIT', 'Daily session limit reached'],
  ['weekly', 'WEEKLY_ACTIVITY_LIMIT', 'Weekly activity limit reached'],
  ['strong', 'STRONG_AUTHENTICATION', 'Strong authentication enabled'],
  ['twofa', 'INVALID_AUTH_TOKEN', 'Account token is required'],
])('"%s" is refused with %s', async (username, code, value) => {
  // Compares code and value only, since a refusal such as that of 'weekly' also carries
  // placeholders.
  expect((await login(username)).Error).toMatchObject({ code, value })
})

test('wrong passwords count down to a blocked account; a new password unblocks it', async () => {
  const answers = []
  for (let tried = 0; tried < 5; tried++) answers.push((await login('heavy', { password: 'wrong' })).Error)
  // The number left is five minus the wrong tries, so 4, 3, 2, 1. The fifth try would leave 0, but
  // a blocked account reports 1, hence the second 1.
  expect(answers.map(({ placeholders }) => placeholders[0].value)).toEqual([4, 3, 2, 1, 1])
  expect(answers[4].value).toBe('Account is blocked')
  // The right password is refused as well, because the limit is checked before the password is
  // compared.
  expect(await login('heavy')).toHaveProperty('Error.value', 'Account is blocked')

  const forget = () => sandbox.post('/sportsbook/api/public/accounts/forgotPassword?username=heavy', {})
  // Asked twice, so that two links are open at the same time.
  await forget()
  await forget()
  const { letters } = await sandbox.ask('/sandbox/outbox?username=heavy')
  // The outbox lists the latest letter first.
  const [newer, older] = letters.map(({ link }: { link: string }) => link)
  const change = (link: string, password = 'Changed123') =>
    fetch(link, { method: 'POST', body: new URLSearchParams({ password }) })
  expect((await change(newer)).status).toBe(200)
  // One of them can be used, and only once. Opened or sent again, it still says that it has worked.
  for (const again of [await change(newer, 'Another123'), await fetch(newer)])
    expect([again.status, await again.text()]).toEqual([200, expect.stringContaining('has changed your password')])
  // Using the newer link has also ended the older one, which now answers 410 (Gone).
  expect((await change(older)).status).toBe(410)
  // The login also shows that the count of wrong passwords was cleared, as it would otherwise
  // still say that the account is blocked.
  expect(await login('heavy', { password: 'Changed123' })).toHaveProperty('Login')
})

test('the page that confirms an e-mail address says so each time it is opened', async () => {
  const { accounts, outbox } = sandbox.world
  accounts.sendLink(accounts.find('alex')!, 'confirm-email', sandbox.site)
  const { link } = outbox.letters('alex')[0]!
  // The second fetch starts after the first has been answered, so it really opens a link that has
  // been used.
  const pages = [await fetch(link!), await fetch(link!)].map((page) => page.text())
  expect(await Promise.all(pages)).toEqual(Array(2).fill(expect.stringContaining('address is confirmed')))
})

test('a reset link leads to the site, whatever host its request names', async () => {
  const { hostname, port } = new URL(sandbox.site)
  const path = '/sportsbook/api/public/accounts/forgotPassword?username=alex'
  const headers = { host: 'elsewhere.example' }
  // The connection goes to the sandbox while the Host header names another site. This uses
  // node:http because Host is among the header names that the fetch standard forbids a caller to
  // set. The promise resolves as soon as a response arrives.
  await new Promise((resolve) => request({ hostname, port, path, method: 'POST', headers }, resolve).end())
  // With a string, toMatch looks for a part of the text, so the token itself may be anything.
  expect(sandbox.world.outbox.letters('alex')[0]!.link).toMatch(`${sandbox.site}/reset-password?token=`)
})

test('a one-time code is valid for one login, which the browser may send twice', async () => {
  const query = '?username=twofa&password=Sandbox123'
  await sandbox.post(`/sportsbook/api/public/2fa/request2FASmsToken${query}&forceSms=true`, {})
  const { letters } = await sandbox.ask('/sandbox/outbox?username=twofa')
  const twoFaToken = letters[0].code
  expect(twoFaToken).toMatch(/^\d{7}$/)
  // Has the sandbox treat the next login as sent twice. The second copy brings a code that is
  // already spent, and login answers it with the session which that code opened.
  await sandbox.control('next', { request: 'login', resent: true })
  const { Login } = await login('twofa', { twoFaToken })
  expect(Login.twoFactorAuthEnabled).toBe(true)
  // Uses the new session. From then on the same code no longer leads back to it and counts as a
  // wrong guess, as the next line expects.
  await sandbox.form('getBalance', { sessionToken: Login.sessionToken })
  expect(await login('twofa', { twoFaToken })).toHaveProperty('Error.value', '2FA Authentication Failure')
})

const strongLogin = (answer: string) => {
  // The answers travel as JSON text in a form field. The second one is fixed and right, so the
  // outcome depends on the first.
  const security = JSON.stringify({ Security: { securityAnswer: answer, additionalAnswers: ['blue'] } })
  return login('strong', { security })
}

test('security answers are required where the account demands them', async () => {
  expect(await strongLogin('red')).toHaveProperty('Error.code', 'INVALID_CREDENTIALS')
  // Passes because answers are trimmed and put in lower case before they are compared. Being
  // right, it also sets the count of wrong answers back to zero.
  expect(await strongLogin('Blue ')).toHaveProperty('Login')
})

// Each row gives a way to enter a secret and a way to find the right one. The right one is looked
// up at the moment it is needed, since a one-time code has to be requested first.
test.each([
  ['security answers', strongLogin, async () => 'blue'],
  [
    'one-time codes',
    (twoFaToken: string) => login('twofa', { twoFaToken }),
    async () => {
      await sandbox.post('/sportsbook/api/public/2fa/request2FASmsToken?username=twofa&password=Sandbox123', {})
      return sandbox.world.outbox.letters('twofa')[0]!.code!
    },
  ],
])('after five wrong %s in a row, a right one is refused too', async (_, enter, findRight) => {
  // Three wrong, then a right one, which must reset the count. Without the reset, the next loop
  // would reach five at its second try and be told TOO_MANY_ATTEMPTS at its third.
  for (let tried = 0; tried < 3; tried++) await enter('wrong')
  expect(await enter(await findRight())).toHaveProperty('Login')
  for (let tried = 0; tried < 5; tried++)
    expect(await enter('wrong')).not.toHaveProperty('Error.code', 'TOO_MANY_ATTEMPTS')
  // The sixth guess is refused without being compared. For codes this also shows that requesting a
  // new one does not reset the count.
  expect(await enter(await findRight())).toHaveProperty('Error.code', 'TOO_MANY_ATTEMPTS')
})

test('a session expires after half an hour idle, and a suspension reports why it ended', async () => {
  const { sessionToken } = await sandbox.login('alex')
  const keepAlive = () => sandbox.ask(`/sportsbook/v1/api/keepAlive?sessionToken=${sessionToken}&hlxGeoToken=x`)
  // Just under the limit of half an hour. The keep-alive that follows counts as activity, so the
  // 31 minutes after it are measured from there.
  sandbox.world.clock.advance(29 * 60_000)
  expect(await keepAlive()).toHaveProperty('KeepAliveResponse')
  sandbox.world.clock.advance(31 * 60_000)
  expect(await keepAlive()).toHaveProperty('Error.code', 'NOT_LOGGED_IN')

  const second = await sandbox.login('review')
  // The session is open when the account is suspended, so the next keep-alive has to explain why
  // it ended and not merely ask for a login.
  await sandbox.control('account', { username: 'review', set: { status: 'SUSPENDED' } })
  const answer = await sandbox.ask(`/sportsbook/v1/api/keepAlive?sessionToken=${second.sessionToken}`)
  expect(answer.Error.value).toContain('AccountLockedException')
})

test("a keep-alive renews the session's token, and the old one is good until the new one is used", async () => {
  const { sessionToken } = await sandbox.login('alex')
  const renew = async (token: string): Promise<string> =>
    (await sandbox.ask(`/sportsbook/v1/api/keepAlive?sessionToken=${token}`)).KeepAliveResponse.sessionToken
  // Gives the code of the refusal, or undefined if the token is accepted. Asking for the balance
  // counts as using the token.
  const refusal = async (token: string) => (await sandbox.form('getBalance', { sessionToken: token })).Error?.code
  const renewed = await renew(sessionToken)
  // Its reply may have been lost, and another tab may ask too.
  expect([await refusal(sessionToken), await renew(sessionToken)]).toEqual([undefined, renewed])
  // The order matters: the renewed token is used first, and that is what ends the old one.
  expect([await refusal(renewed), await refusal(sessionToken)]).toEqual([undefined, 'NOT_LOGGED_IN'])

  // Renews once more but leaves the new token unused, then logs out with the current one. The
  // waiting token must end along with the session.
  const unused = await renew(renewed)
  await sandbox.form('logout', { sessionToken: renewed })
  expect([unused === renewed, await refusal(unused)]).toEqual([false, 'NOT_LOGGED_IN'])
})

test('only the session identifies the caller', async () => {
  const { sessionToken } = await sandbox.login('empty')
  const headers = { sessionToken }
  // Both requests name the same accountId and differ only in the token header, so the parameter
  // alone must not be enough.
  const reply = await sandbox.ask('/sportsbook/api/chat-load?accountId=1001', { headers })
  expect(reply).toMatchObject({ unreadMessagesCount: 0 })
  expect(await sandbox.ask('/sportsbook/api/chat-load?accountId=1001')).toHaveProperty('Error.code', 'NOT_LOGGED_IN')
})

test("no reply leaks passwords or tokens, except the login's own", async () => {
  const { sessionToken } = await sandbox.login('alex')
  const said = JSON.stringify([
    await sandbox.ask('/sandbox/state'),
    await sandbox.form('getRegistration', { sessionToken }),
  ])
  // Makes sure that the replies hold real account data; two refusals would contain no secrets
  // either.
  expect(said).toContain('alex@example.test')
  // The password looked for is the stored value that matches() compares with, not the one typed at
  // login.
  for (const secret of [sandbox.world.accounts.find('alex')!.password, sessionToken]) expect(said).not.toContain(secret)
})

describe('somebody who is not the owner can not', () => {
  // Sends no session token, so these requests stand on what their query says.
  const publicly = (path: string) => sandbox.post(`/sportsbook/api/public/${path}`, {})

  test('switch the one-time codes off with the password alone', async () => {
    const query = 'username=twofa&password=Sandbox123&twoStepsVerificationEnabled=false'
    expect(await publicly(`2fa/enable2FA?${query}`)).toHaveProperty('Error.code', 'NOT_LOGGED_IN')
    // Login still asks for a code, so the refused request has changed nothing.
    expect(await login('twofa')).toHaveProperty('Error.code', 'INVALID_AUTH_TOKEN')
  })

  test('try passwords in an open session until one fits', async () => {
    const { sessionToken } = await sandbox.login('limits')
    const account = sandbox.world.accounts.find('limits')!
    // The default new password makes a later change('Sandbox123') an exact copy of the first
    // change.
    const change = (oldPassword: string, newPassword = 'Changed123') =>
      sandbox.form('changePasswordByUsername', { sessionToken, oldPassword, newPassword })
    await change('Sandbox123')
    // The password before the last change may be known, and a copy of that change is confirmed.
    for (const tried of ['First1234', 'Second1234', 'Third1234']) await change(tried)
    // The old password was right once, but with another new password this is no copy of the
    // earlier change, so it counts as wrong. Three tries above and two here make five.
    for (const tried of ['First1234', 'Second1234']) await change('Sandbox123', tried)
    // Now both the current password and the copy that would have been confirmed are refused.
    for (const reply of [await change('Changed123', 'Stolen123'), await change('Sandbox123')])
      expect(reply).toHaveProperty('Error.value', 'Account is blocked')
    expect(matches('Changed123', account.password)).toBe(true)
    // Login and password change share one count, so the block holds for both.
    expect(await login('limits', { password: 'Changed123' })).toHaveProperty('Error.value', 'Account is blocked')
  })

  test('flood the owner with codes', async () => {
    const ask = () => publicly('2fa/request2FASmsToken?username=strong&password=Sandbox123')
    // Switches the codes on first, which needs no session, unlike switching them off.
    await publicly('2fa/enable2FA?username=strong&password=Sandbox123')
    const replies = []
    // A refusal has no status and is noted as 'refused'.
    for (let asked = 0; asked < 6; asked++) replies.push((await ask()).status ?? 'refused')
    expect(replies).toEqual([...Array(5).fill('SUCCESS'), 'refused'])
    sandbox.world.clock.advance(60 * 60_000)
    expect(await ask()).toHaveProperty('status', 'SUCCESS')
  })

  test('try SSN digits until they fit', async () => {
    const guess = (ssn4: string) => publicly(`accounts/forgotPassword/ssn4?username=papers&ssn4=${ssn4}`)
    expect(await guess('1234')).toHaveProperty('code', 'SUCCESS')
    // Five wrong ones in a row use up the guesses, so the right digits fail next.
    for (const digits of ['0001', '0002', '0003', '0004', '0005']) await guess(digits)
    expect(await guess('1234')).toMatchObject({ code: 'INVALID_SECURITY' })
    // The owner still knows the password.
    await sandbox.login('papers')
    // A complete login sets the count for forgotten passwords back to zero, so the digits work
    // again.
    expect(await guess('1234')).toHaveProperty('code', 'SUCCESS')
  })

  test('move the account to another e-mail address, except while its details are under review', async () => {
    const save = async (username: string) => {
      const { sessionToken } = await sandbox.login(username)
      const registrationJson = JSON.stringify({
        RegistrationRequest: { contactDetails: { email1: 'new@example.test' } },
      })
      const reply = await sandbox.form('updateRegistration', { sessionToken, registrationJson })
      // Returns the refusal together with the address now stored, to show that a refused request
      // has not saved it anyway.
      return [reply.Error?.code, sandbox.world.accounts.find(username)!.details.email]
    }
    expect(await save('bonus')).toEqual(['VALIDATION_ERROR', 'bonus@example.test'])
    expect(await save('details')).toEqual([undefined, 'new@example.test'])
  })

  test('stay logged in after the password has changed', async () => {
    // Two sessions of one account. The change is made from the second, which stays open while the
    // first is ended.
    const [stolen, own] = [await sandbox.login('rookie'), await sandbox.login('rookie')]
    const passwords = { oldPassword: 'Sandbox123', newPassword: 'Changed123' }
    await sandbox.form('changePasswordByUsername', { sessionToken: own.sessionToken, ...passwords })
    const balances = [stolen, own].map(({ sessionToken }) => sandbox.form('getBalance', { sessionToken }))
    expect((await Promise.all(balances)).map(({ Error: refusal }) => refusal?.code)).toEqual([
      'NOT_LOGGED_IN',
      undefined,
    ])
  })
})
