/*
 * Serves content pages and promotions to any visitor, with or without a login; both handlers pass
 * their parameters on to the world's finders.
 */
import { text, texts } from '@sandbox/http/parameters'
import { service, type Service } from '@sandbox/http/service'
import { findPage } from '@sandbox/world/cms/pages'
import { findPromotions } from '@sandbox/world/cms/promotions'

export const cmsServices: readonly Service[] = [
  service({
    name: 'cmsPage',
    at: 'GET core/cms/page',
    session: 'none',
    reads: { route: text, fallback: text, static: text },
    // Order matters: the route is tried first, then its fallback, then the built-in page.
    answer: ({ world, site, params }) => findPage(world, site, [params.route, params.fallback, params.static]),
  }),
  service({
    name: 'promotions',
    at: 'GET core/cms/promotions',
    session: 'none',
    reads: { ids: texts },
    answer: ({ world, params }) => ({ promotions: findPromotions(world, params.ids) }),
  }),
]
