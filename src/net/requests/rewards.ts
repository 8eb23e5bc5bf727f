/*
 * Builds the two prize wheel operations on the social endpoint: reading the wheel is a GET, while
 * a spin is a POST.
 */
import { path } from '@/core/url'
import { rewardsReplies } from '@/net/replies/rewards'
import { get, post, serviceClient, type Id } from '@/net/serviceClient'

export const rewardsApi = serviceClient(rewardsReplies, {
  getSpinWheelSections: (betId: Id) => get('social', path`/rewards/wheel?betId=${betId}`),
  getSpinWheelWinner: (spinWheelTemplateId: Id, betId: Id) =>
    post('social', path`/rewards/wheel/${spinWheelTemplateId}/spin?betId=${betId}`),
})
