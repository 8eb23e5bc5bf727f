export interface DynamicLink {
  url?: string
}

export interface DynamicLinkService {
  /** Links that were made for people who may have to install the app first. */
  onLink(report: (link: DynamicLink | null) => void): () => void
  startLink(): Promise<DynamicLink | null>
}

/** There are none until the app's shell puts a service for them in place of this one, before the app starts. */
const none: DynamicLinkService = { onLink: () => () => {}, startLink: async () => null }

export const dynamicLinks = { service: none }
