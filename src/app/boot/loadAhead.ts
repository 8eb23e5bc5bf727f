import { when } from 'mobx'
import { modalRow } from '@/app/shell/GlobalModalHost'
import { LazyMaintenancePage } from '@/app/shell/lazyRoots'
import { appStore } from '@/base/appStore'
import { startLateFeatures } from '@/base/hook'
import { onLogin } from '@/base/lifecycle'
import { loadSlip } from '@/betslip/slip/lateParts'
import { firstWidgets } from '@/cms/pages/CmsPagePM'
import { core } from '@/core'
import { Customer } from '@/navigation/header/AppHeader'

/** The app may have been entered on a page that is not a CMS page. */
const contentTimeout = 5000
/** Lets images and the rest of the page load first. */
const pause = 1000

function showsContent(): boolean {
  const rows = core.cms.page?.mainLayout.rows ?? []
  const widgets = rows.flatMap((row) => row.widgets).slice(0, firstWidgets)
  return widgets.length > 0 && widgets.every(({ initialized }) => initialized)
}

/** Loads the remaining features and what customers open first, once the first page no longer needs the network. */
export async function loadAhead(): Promise<void> {
  onLogin.add(({ restored }) => !restored && void startLateFeatures())
  void when(() => appStore.route !== '/home').then(startLateFeatures)
  await when(showsContent, { timeout: contentTimeout }).catch(() => {})
  await new Promise((resolve) => setTimeout(resolve, pause))
  const modals = (['login', 'betPlaced'] as const).map((name) => modalRow(name)?.View)
  const views = [LazyMaintenancePage, Customer, ...modals].map((view) => view?.preload())
  await Promise.allSettled([startLateFeatures(), loadSlip(), ...views])
}
