import { Globals } from '@/base/Globals'
import {
  ROUND_END_MESSAGES,
  W2G_EVENT_ACTIONS,
  W2G_EVENT_BUTTON_TEXTS,
  W2G_EVENT_GAME_TYPES,
  W2G_EVENT_MESSAGES,
  W2G_EVENT_TAX_TYPES,
} from '@/casino/casinoConstants'
import { cmsModalStore } from '@/cms/pages/cmsModalStore'
import { is } from '@/core/wire/checks'
import type { EventPayloads } from '@/net/WebSocketEventEmitter'
import { showAlert } from '@/ui/overlays/showAlert'

export type W2GEvent = EventPayloads['streaming:W2GEvent']

function noticeOf({ displayW9FormLink, type, gameType }: W2GEvent) {
  if (type === W2G_EVENT_TAX_TYPES.TYPE2) return W2G_EVENT_MESSAGES.ANY_TYPE2_ANY
  if (type !== W2G_EVENT_TAX_TYPES.TYPE1 || typeof displayW9FormLink !== 'boolean') return undefined
  if (gameType !== W2G_EVENT_GAME_TYPES.SLOT && gameType !== W2G_EVENT_GAME_TYPES.LIVE) return undefined
  return W2G_EVENT_MESSAGES[`${displayW9FormLink ? 'TRUE' : 'FALSE'}_${type}_${gameType}`]
}

export const hasTaxNotice = (event: W2GEvent): boolean => noticeOf(event) !== undefined

export function notifyOnW2GTaxEvent(event: W2GEvent): void {
  const notice = noticeOf(event)
  if (!notice) return
  const { p1, p2, buttonAction } = notice
  const brand = Globals.Features('customerName') || Globals.Features('footerNameDisplay')
  function onPress() {
    if (buttonAction === W2G_EVENT_ACTIONS.IRS_W9_FORM_COMPLETION && !cmsModalStore.showCMSModal)
      cmsModalStore.toggleCMSModal('/w9form')
  }
  showAlert('BIG WIN TAX INFORMATION', `${p1}\n\n${p2}`.split('{brand}').join(brand), [
    { text: W2G_EVENT_BUTTON_TEXTS[buttonAction], onPress },
  ])
}

/** Whether this message from an aggregator's page says that the round is over. */
export function isRoundEnd(aggregator: string, text: string): boolean {
  const expected = ROUND_END_MESSAGES[aggregator]
  try {
    const data: unknown = JSON.parse(text)
    if (!expected || !is.record(data)) return false
    return Object.entries(expected).every(([name, value]) => data[name] === value)
  } catch {
    return false
  }
}
