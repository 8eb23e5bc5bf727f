// The home page is loaded ahead of its view. Drawing its skeletons would hold up the replies, and cost a slow phone as
// much again as the content does.
import { startPath } from '@/app/router/pageHistory'
import { core, type CmsWidgetModel } from '@/core'
import { within } from '@/core/within'

/** After this long the start goes on, and the page shows its loading state. */
const longestWait = 400

let topWidgets: CmsWidgetModel[] = []

/** Resolves once the content is requested, so that the frame is drawn while it is on its way. */
export async function prefetchHome(): Promise<void> {
  if (!['', '/home'].includes(startPath())) return
  await within(
    longestWait,
    core.cms.prefetch('/home').then((widgets) => (topWidgets = widgets)),
  )
}

/** Resolves once that content is there. */
export const homeContent = () =>
  within(longestWait, Promise.all(topWidgets.splice(0).map((widget) => widget.initialize())))
