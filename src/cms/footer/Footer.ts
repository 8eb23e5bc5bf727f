import { lazyView } from '@/ui/lazy/lazyView'

// The footer is never on the first screen, so its code loads when one is first rendered. It ends its page.

export const Footer = lazyView(async () => (await import('./FooterView')).FooterView, { loading: null })

export const ResponsibleGamingMessage = lazyView(
  async () => (await import('./footerParts')).ResponsibleGamingMessageView,
  { loading: null },
)
