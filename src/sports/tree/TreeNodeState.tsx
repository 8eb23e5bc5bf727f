import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Globals } from '@/base/Globals'
import { Resource } from '@/base/Resource'
import { core } from '@/core'
import { EventsSkeleton } from '@/sports/lists/EventsSkeleton'
import { PageMissing, PageNotLoaded } from '@/ui/feedback/NotLoaded'
import { StatusBlock } from '@/ui/feedback/StatusBlock'

/** Shown while the sports tree lacks what a page is about. `isMissing`: not just its games, which `reload` loads. */
export const TreeNodeState = observer(function TreeNodeState(props: { isMissing?: boolean; reload?: () => void }) {
  const { tree } = core.sports
  const [request] = useState(
    () => new Resource(() => (tree.isLoaded ? tree.update() : tree.ready()), { isPublic: true }),
  )
  useEffect(() => void request.load(), [request])
  // The tree repeats itself.
  if (!tree.isLoaded) return request.hasFailed ? <PageNotLoaded onRetry={request.reload} /> : <EventsSkeleton />
  if (props.isMissing) return <PageMissing />
  return (
    <StatusBlock
      icon="calendar"
      title={Globals.translate('live_events.empty')}
      text={Globals.translate('live_events.no_league')}
      onRetry={() => request.reload().then(props.reload)}
    />
  )
})
