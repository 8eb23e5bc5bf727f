/*
 * Serves the pages behind password and e-mail links, and pictures drawn on request. A link's
 * handler first asks whether its token has already worked, so that opening it again shows the
 * success page. Only then does it look up the account, and a token without one gets the page for
 * spent links. The last argument of accountOfLink is true only where the handler goes on to change
 * the account.
 */
import { Content, html } from '@sandbox/http/Content'
import { escapeHtml, page } from '@sandbox/http/page'
import { text } from '@sandbox/http/parameters'
import { renderImage } from '@sandbox/http/renderImage'
import { service, type Service } from '@sandbox/http/service'
import { digest } from '@sandbox/world/accounts/digest'
import { goodPassword } from '@sandbox/world/registration/fieldChecks'

/**
 * Status 410 tells that the link is gone, for unknown tokens as well as used ones.
 */
const spent = () => html(page('This link is no longer good', '<p>Ask for a new one in the app.</p>'), 410)

/** It changes nothing more, and doesn't tell whether a password that was sent with it is the right one. */
const passwordChanged = () =>
  html(
    page(
      'This link has changed your password',
      '<p>Log in with the new password in the app, or ask there for another link.</p>',
    ),
  )
const emailConfirmed = () => html(page('Your e-mail address is confirmed', '<p>You can go back to the app.</p>'))

/**
 * The form has no action, so it posts to the address it was opened at and the token in the query
 * goes along.
 */
const passwordForm = (hint: string) =>
  html(
    page(
      'Choose a new password',
      `<form method="post"><p><label>New password<br><input type="password" name="password" autocomplete="new-password" required></label></p>
      <p>${escapeHtml(hint)}</p><p><button>Save password</button></p></form>`,
    ),
  )
/**
 * Only the wording. goodPassword does the checking, so the two must change together.
 */
const rule = '8 to 20 characters, with a capital letter, a small letter and a digit.'

/** The operator's website pages and images. */
export const pageServices: readonly Service[] = [
  service({
    name: 'resetPasswordPage',
    at: 'GET root/reset-password',
    session: 'none',
    reads: { token: text },
    answer({ world, params: { token } }) {
      if (world.accounts.hasWorked('reset-password', token)) return passwordChanged()
      // Passes false because the same token has to work again when the form is posted.
      return world.accounts.accountOfLink('reset-password', token, false) ? passwordForm(rule) : spent()
    },
  }),
  service({
    name: 'resetPassword',
    at: 'POST root/reset-password',
    session: 'none',
    reads: { token: text, password: text },
    answer({ world, params: { token, password } }) {
      if (world.accounts.hasWorked('reset-password', token)) return passwordChanged()
      // Tested before the lookup, because the result decides what happens to the link: with a
      // password that doesn't fit, the customer can try again with the same token.
      const good = goodPassword.test(password)
      const account = world.accounts.accountOfLink('reset-password', token, good)
      // A spent link is reported first, whatever the password.
      if (!account) return spent()
      if (!good) return passwordForm(`That one doesn't fit: ${rule}`)
      // Only the digest is kept. The count of wrong passwords starts afresh, so earlier failures
      // don't weigh on the new password.
      account.password = digest(password)
      account.wrongPasswords = 0
      account.oldPlatformPassword = false
      // Logs out anyone who knew the old password.
      world.accounts.endAll(account, 'LOGOUT')
      return html(page('Your password is changed', '<p>Log in with it in the app.</p>'))
    },
  }),
  service({
    name: 'confirmEmailPage',
    at: 'GET root/confirm-email',
    session: 'none',
    reads: { token: text },
    answer({ world, params: { token } }) {
      // Without this, a second click on the link would show the page for spent links.
      if (world.accounts.hasWorked('confirm-email', token)) return emailConfirmed()
      const account = world.accounts.accountOfLink('confirm-email', token, true)
      if (!account) return spent()
      account.registration.emailConfirmationStatus = 'EMAIL_CONFIRMED'
      // Called after the status is set, so that it sees the new one.
      world.accounts.registrationChanged(account)
      return emailConfirmed()
    },
  }),
  ...(['images', 'avatars'] as const).map((folder) =>
    service({
      name: 'picture',
      at: `GET root/s3/:bucket/${folder}/:name`,
      session: 'none',
      reads: { name: text },
      // The picture depends on the name and the folder alone. The bucket in the path isn't read.
      answer: ({ params }) => new Content('image/png', renderImage(params.name, folder === 'avatars')),
    }),
  ),
]
