import { observer } from 'mobx-react-lite'
import { useContext, useRef } from 'react'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import type { CmsWidgetModel } from '@/core'
import { accountStore } from '@/session/account/accountStore'
import { PageContext } from '@/ui/binding/PageContext'
import { SubPageHeader } from '@/ui/header/SubPageHeader'

/** These pages show their name in a fixed header. */
const hasHeader = (routeName: string) => routeName === 'Competition'

/** The page's own title, else the name of the competition or sport that it shows. */
function titleOf(widget: CmsWidgetModel<'title'>): string {
  const { compName } = appStore.params
  const sport = appStore.sport.toLowerCase()
  return widget.props.title || String(compName ?? '') || (sport && Globals.translate(`sport.name.${sport}`))
}

/** A CMS page's title with a back button. The terms modal has its own title. */
export const TitleWidgetView = observer(function TitleWidgetView({ widget }: { widget: CmsWidgetModel<'title'> }) {
  // The app store's state describes the visible page, which may be a different one by now.
  const isOnScreen = useContext(PageContext)
  const title = useRef<string>(undefined)
  if (isOnScreen) title.current = hasHeader(appStore.visit.routeName) ? undefined : titleOf(widget)
  if (accountStore.showTandC || title.current === undefined) return null
  return <SubPageHeader title={title.current} />
})
