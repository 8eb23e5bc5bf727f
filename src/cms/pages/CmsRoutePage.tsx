import type { RouteParams } from '@/base/appStore'
import { CmsPageView, type CmsPageViewProps } from './CmsPageView'

/** A content page by its route: that of the navigation, else the caller's own. Each route has a page of its own. */
export function CmsRoutePage({ params, ...props }: CmsPageViewProps & { params?: RouteParams }) {
  const route = params?.route ?? props.route
  const fallback = params?.fallback ?? props.fallback
  return <CmsPageView key={route} {...props} route={route} fallback={fallback} />
}
