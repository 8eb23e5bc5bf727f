import type { Ref } from 'react'
import type { PageName } from '@/base/routeTable'

export interface MountedPage {
  name: PageName
  key: string
}

export interface PageStackHandle {
  /** Shows the last of these pages and keeps the others mounted beneath it. */
  show(pages: MountedPage[]): void
}

export interface PageStackProps {
  ref: Ref<PageStackHandle>
  initialPages: MountedPage[]
  /** The customer swiped back; this page is on top now. */
  onSwipedBack(shownKey: string): void
}
