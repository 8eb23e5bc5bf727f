import { createElement } from 'react'
import { PageSkeleton } from '@/ui/feedback/PageSkeleton'
import { lazyView } from '@/ui/lazy/lazyView'

// What the modal shows only while `betslip.new` is off. Other brands never load it.

const views = async () => (await import('@/betslip/classic/classicViews')).classicViews
const loading = createElement(PageSkeleton)

/** The bet-type navigation and its lists, for a slip with selections. */
export const BetTypeTabs = lazyView(async () => (await views()).BetTypeTabs, { loading })
export const BetslipFooter = lazyView(async () => (await views()).BetslipFooter, { loading: null })
export const BetConfirmation = lazyView(async () => (await views()).BetConfirmation, { loading })
