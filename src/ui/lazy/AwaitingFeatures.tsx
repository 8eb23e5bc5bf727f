import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import { lateFeaturesState, startLateFeatures } from '@/base/hook'
import { PartCodeMissing } from '@/ui/feedback/NotLoaded'

/** In place of a view that a late feature has yet to register. */
export const AwaitingFeatures = observer(function AwaitingFeatures({ Loading }: { Loading: ComponentType }) {
  return lateFeaturesState().hasFailed ? <PartCodeMissing onRetry={startLateFeatures} /> : <Loading />
})
