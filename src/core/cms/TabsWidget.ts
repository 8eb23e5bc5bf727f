import { CmsWidgetModel } from './CmsWidgetModel'

export interface PageTab {
  id: number
  label: string
  /** The tab's label. */
  name: string
  icon: string
  route: string
}

/** The other tabs show the page that holds them. */
export const hasOwnPage = (tabRoute: string): boolean => tabRoute !== '' && tabRoute !== 'casino'

export class TabsWidget extends CmsWidgetModel<'tabs'> {
  readonly tabs: PageTab[] = (this.props.tabs ?? []).map(
    ({ id, label = '', name = label, icon = 'none', route = '' }, position) => ({
      id: id ?? position + 1,
      label,
      name,
      icon,
      route,
    }),
  )
}
