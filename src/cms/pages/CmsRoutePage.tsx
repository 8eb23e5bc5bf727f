import type { ParamsOf } from '@/base/routeTable'
import { CmsPageView, type CmsPageViewProps } from './CmsPageView'

/** A CMS page for the navigation's route, else the caller's. Each route gets its own instance. */
export function CmsRoutePage({ params, ...props }: CmsPageViewProps & { params?: ParamsOf<'CMS'> }) {
  const route = params?.route ?? props.route
  const fallback = params?.fallback ?? props.fallback
  return <CmsPageView key={route} {...props} route={route} fallback={fallback} />
}
