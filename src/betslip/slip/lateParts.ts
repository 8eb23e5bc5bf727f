import { lazyView } from '@/ui/lazy/lazyView'

// The first page shows an empty slip. The rest of it loads right after that page.

const parts = async () => (await import('./openParts')).openParts

export const CustomKeypad = lazyView(async () => (await parts()).CustomKeypad, { loading: null })
export const OpenBetslip = lazyView(async () => (await parts()).OpenBetslip, { loading: null })
export const QuickBetslip = lazyView(async () => (await parts()).QuickBetslip, { loading: null })

export const loadSlip = () => Promise.all([CustomKeypad, OpenBetslip, QuickBetslip].map((part) => part.preload()))
