export interface DynamicLink {
  url?: string
}

interface DynamicLinkService {
  /** Deferred deep links, which survive an app install. */
  onLink(report: (link: DynamicLink | null) => void): () => void
  startLink(): Promise<DynamicLink | null>
}

/** No-op until the native shell installs a service, before the app starts. */
const none: DynamicLinkService = { onLink: () => () => {}, startLink: async () => null }

export const dynamicLinks = { service: none }
