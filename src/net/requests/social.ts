/*
 * Reads combos and a chat token from the social endpoint and looks up events by selection through
 * the classic client. Both clients pair each row with the reply reader of the same name.
 */
import { path } from '@/core/url'
import { auto, classicClient, classicGet } from '@/net/classicClient'
import { socialClassicReplies, socialReplies } from '@/net/replies/social'
import { get, serviceClient, type Id } from '@/net/serviceClient'

export const socialApi = serviceClient(socialReplies, {
  getSocialCombo: (id: Id) => get('social', path`/combos/${id}`),
  getChatToken: () => get('social', '/chat/token'),
})

export const socialClassicApi = classicClient(socialClassicReplies, {
  getSelectionEvents: classicGet('selectionIds', auto.channel, auto.segment),
})
