import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import type { Loadable } from '@/base/Resource'
import { PageNotLoaded, PartNotLoaded } from './NotLoaded'
import { PageSkeleton } from './PageSkeleton'
import { useReloadAfterLogin } from './useReloadAfterLogin'

interface LoadStateProps<Value> {
  of: Loadable<Value>
  /** A skeleton in the shape of the content. */
  loading?: ReactNode
  /** Usually a `StatusBlock` that says what will appear here. */
  empty?: ReactNode
  /** By default an empty array or null. */
  isEmpty?: (value: Value) => boolean
  /** What failed, in plain words: "Your messages could not be loaded". */
  errorTitle?: string
  /** For one part of a page: the error takes a line, not the screen. */
  compact?: boolean
  children: (value: Value) => ReactNode
}

const isNothing = (value: unknown) => value === null || (Array.isArray(value) && value.length === 0)

/** Renders a resource as loading, error with retry, empty or content. The screen's model starts the load. */
export const LoadState = observer(function LoadState<Value>(props: LoadStateProps<Value>) {
  const { of: resource, loading = <PageSkeleton />, empty, isEmpty = isNothing, errorTitle, compact, children } = props
  const { value, hasFailed } = resource
  useReloadAfterLogin([resource])

  if (value === undefined || (hasFailed && isEmpty(value))) {
    if (!hasFailed) return loading
    if (compact) return <PartNotLoaded title={errorTitle} of={resource} />
    return <PageNotLoaded title={errorTitle} of={resource} />
  }
  return (
    <>
      {empty !== undefined && isEmpty(value) ? empty : children(value)}
      {/* Above the content it would push that away under the finger. */}
      {hasFailed && <PartNotLoaded title={Globals.translate('page.not_refreshed')} of={resource} />}
    </>
  )
})
