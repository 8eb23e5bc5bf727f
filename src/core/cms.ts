import { observable } from 'mobx'
import { writable } from './writable'

/** A page of the content service. */
export interface CmsPage {
  route: string
  update(): Promise<void>
  reload(): Promise<void>
}

/** The page shown, which a navigation takes away, and every page that was loaded. */
export const cms = writable({
  page: undefined as CmsPage | undefined,
  cache: observable({} as Record<string, CmsPage | undefined>, {}, { deep: false }),
})
