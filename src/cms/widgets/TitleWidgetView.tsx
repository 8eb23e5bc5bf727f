import { observer } from 'mobx-react-lite'
import { useContext, useRef } from 'react'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import type { CmsWidgetModel } from '@/core'
import { accountStore } from '@/session/account/accountStore'
import { PageContext } from '@/ui/binding/PageContext'
import { SubPageHeader } from '@/ui/header/SubPageHeader'

/** Its name stands above the page and stays there while the page is scrolled. */
const hasHeader = (routeName: string) => routeName === 'Competition'

/** The page's own title, else the name of the competition or sport that it shows. */
function titleOf(widget: CmsWidgetModel<'title'>): string {
  const { compName } = appStore.params
  const sport = appStore.sport.toLowerCase()
  return widget.props.title || String(compName ?? '') || (sport && Globals.translate(`sport.name.${sport}`))
}

/** Title of a content page, with the way back. The window with the terms has a title of its own. */
export const TitleWidgetView = observer(function TitleWidgetView({ widget }: { widget: CmsWidgetModel<'title'> }) {
  // What the app store tells belongs to the page on screen, which may be another one meanwhile.
  const isOnScreen = useContext(PageContext)
  const title = useRef<string>(undefined)
  if (isOnScreen) title.current = hasHeader(appStore.visit.routeName) ? undefined : titleOf(widget)
  if (accountStore.showTandC || title.current === undefined) return null
  return <SubPageHeader title={title.current} />
})
