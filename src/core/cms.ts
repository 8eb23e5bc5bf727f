import { makeAutoObservable, observableRef, observableShallow } from 'mobx'

/** A page of the content service. */
export interface CmsPage {
  route: string
  update(): Promise<void>
  reload(): Promise<void>
}

/** The page shown, which a navigation takes away, and every page that was loaded. */
export const cms = makeAutoObservable(
  { page: undefined as CmsPage | undefined, cache: {} as Record<string, CmsPage | undefined> },
  { page: observableRef, cache: observableShallow },
)
