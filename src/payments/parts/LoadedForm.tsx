import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { Loadable } from '@/base/Resource'
import { PageNotLoaded } from '@/ui/feedback/NotLoaded'
import { Skeleton, SkeletonShape } from '@/ui/feedback/Skeleton'
import { useReloadAfterLogin } from '@/ui/feedback/useReloadAfterLogin'
import { paymentStyles } from './paymentStyles'

interface Props {
  loads: readonly Loadable<unknown>[]
  errorTitle: string
  onRetry: () => unknown
  children: ReactNode
}

/** A form that needs several loads: a skeleton until all have a value, and one retry for all. */
export const LoadedForm = observer(function LoadedForm({ loads, errorTitle, onRetry, children }: Props) {
  useReloadAfterLogin(loads)
  const missing = loads.filter(({ value }) => value === undefined)
  if (!missing.length) return children
  const failed = missing.find(({ hasFailed }) => hasFailed)
  if (failed) return <PageNotLoaded title={errorTitle} of={failed} onRetry={onRetry} />
  return (
    <Skeleton style={[paymentStyles.form, { backgroundColor: 'transparent' }]}>
      <SkeletonShape width={140} height={16} />
      <SkeletonShape width="100%" height={168} />
      <SkeletonShape width="100%" height={56} />
      <SkeletonShape width="100%" height={48} />
    </Skeleton>
  )
})
