import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'

type Named = Pick<EventNode, 'participantAVeryShortName' | 'participantA' | 'name'>

const namesInTitle = 3

export const shortNameOf = (event: Named | undefined): string =>
  event?.participantAVeryShortName || (event?.participantA || event?.name || '').slice(0, 3)

const shortNames = (events: readonly (Named | undefined)[]) =>
  events.slice(0, namesInTitle).map(shortNameOf).filter(Boolean)

/** Above the chat: "AAA,BBB,CCC + More". */
export const roomTitle = (events: readonly Named[]): string =>
  shortNames(events).join(',') + (events.length > namesInTitle ? Globals.translate('social.room.more') : '')

/** In the list of active chats: "AAA, BBB, CCC + more". */
export const chatEntryTitle = (events: readonly (Named | undefined)[]): string =>
  shortNames(events).join(', ') + (events.length > namesInTitle ? ` ${Globals.translate('social.chats.more')}` : '')
