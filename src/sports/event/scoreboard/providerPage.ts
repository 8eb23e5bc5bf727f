import { Globals } from '@/base/Globals'
import { domainStore } from '@/config/domainStore'
import { serialize } from '@/core/url'
import { httpScheme } from '@/platform/url'
import type { WebViewSource } from '@/ui/webView/webViewTypes'

/** The operator's own page that hosts the provider's widget. */
export function scoreboardSource(matchId: string | number): WebViewSource {
  const origin = `${httpScheme(domainStore.webDomain)}://${domainStore.webDomain}`
  const query = serialize({ license: Globals.Features('scoreBoard.betradar.key'), id: matchId })
  return { url: `${origin}/brs.html?${query}`, headers: { Referer: origin } }
}

export const phoneOptions = {
  userAgent: 'Mozilla/5.0 (Windows NT 6.1) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/67.0.3396.99 Safari/537.36',
  scrollEnabled: false,
}

/** Posts "true" if the widget started with an error, else "false", and passes the app's commands on to the widget. */
export const statusScript = `
  appBridge.onMessage((message) => message && message.sir && SIR(...message.sir))
  const report = () => {
    if (!document.querySelector('.sr-loader__container')) return setTimeout(report, 200)
    appBridge.post(String(Boolean(document.querySelector('.sr-error__license-center, .sr-error__container'))))
  }
  report()
  document.body.style.zoom = 1
  const viewport = document.createElement('meta')
  viewport.name = 'viewport'
  viewport.content = 'width=device-width, initial-scale=1, maximum-scale=1, user-scalable=0'
  document.head.append(viewport)
`

/** Gives the widget the customer's token, with which it offers the live stream. */
export const widgetUpdate = (jwt: string, matchId: string | number) => ({
  sir: [
    'updateWidget',
    '.sr-widget-1',
    {
      jwt,
      matchId,
      showOdds: false,
      disablePitchNoise: true,
      detailedScoreboard: 'disable',
      streamToggle: 'onPitchButton',
      activeStreamToggle: 'stream',
      branding: {
        namespaces: {
          avStreamToggle: { tabs: { icons: { avStream: '/images/icons/play_icon.png' }, useClientTheming: true } },
        },
      },
    },
  ],
})
