import { observer } from 'mobx-react-lite'
import { useContext, useRef } from 'react'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import type { CmsWidgetModel } from '@/core'
import { PageContext } from '@/ui/binding/PageContext'
import { SubPageHeader, type SubPageHeaderProps } from '@/ui/header/SubPageHeader'
import { TitleMode } from './TitleMode'

/** The page's own title, else the name of the competition or sport that it shows. */
function titleOf(widget: CmsWidgetModel<'title'>): string {
  const { compName } = appStore.params
  const sport = appStore.sport.toLowerCase()
  return widget.props.title || String(compName ?? '') || (sport && Globals.translate(`sport.name.${sport}`))
}

function headerOf(widget: CmsWidgetModel<'title'>): SubPageHeaderProps | undefined {
  // The page opens by its own name or by its group's.
  if (appStore.visit.routeName.toUpperCase() !== 'COMPETITION') return { title: titleOf(widget) }
  // A competition page has a header already, with its name and the back button.
  return widget.props.title ? { title: widget.props.title, hasBack: false } : undefined
}

/** A CMS page's title with a back button. */
export const TitleWidgetView = observer(function TitleWidgetView({ widget }: { widget: CmsWidgetModel<'title'> }) {
  // The app store's state describes the visible page, which may be a different one by now.
  const isOnScreen = useContext(PageContext)
  const mode = useContext(TitleMode)
  const header = useRef<SubPageHeaderProps>(undefined)
  if (isOnScreen) header.current = headerOf(widget)
  if (!header.current || mode === 'hidden') return null
  return <SubPageHeader hasBack={mode === 'full'} {...header.current} />
})
