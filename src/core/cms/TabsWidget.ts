import { CmsWidgetModel } from './CmsWidgetModel'

/** The other tabs show the page that holds them. */
export const hasOwnPage = (tabRoute: string): boolean => tabRoute !== '' && tabRoute !== 'casino'

export class TabsWidget extends CmsWidgetModel<'tabs'> {
  readonly tabs = (this.props.tabs ?? []).map(
    ({ id, label = '', name = label, icon = 'none', route = '' }, position) => ({
      id: id ?? position + 1,
      label,
      /** The tab's label. */
      name,
      icon,
      route,
    }),
  )
}

export type PageTab = TabsWidget['tabs'][number]
