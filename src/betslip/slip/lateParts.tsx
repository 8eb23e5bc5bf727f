import { Skeleton } from '@/ui/feedback/Skeleton'
import { lazyView } from '@/ui/lazy/lazyView'

// The first page shows an empty slip. The rest of it loads right after that page.

const parts = async () => (await import('./openParts')).openParts

export const CustomKeypad = lazyView(async () => (await parts()).CustomKeypad, { loading: null })
export const OpenBetslip = lazyView(async () => (await parts()).OpenBetslip, { loading: null })
export const QuickBetslip = lazyView(async () => (await parts()).QuickBetslip, {
  // The height of a bet on a game: the button that opens the slip stands above it.
  loading: <Skeleton style={{ height: 204 }} />,
})

/** A bet can then be placed even if a new release removes the rest of this one from the server. */
export const loadSlip = () =>
  Promise.all([
    import('@/core/betslip/BetPlacer'),
    import('@/betslip/bonuses/promotionsStore'),
    ...[CustomKeypad, OpenBetslip, QuickBetslip].map((part) => part.preload()),
  ])
