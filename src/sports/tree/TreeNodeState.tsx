import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { Globals } from '../../base/Globals'
import { core } from '../../core'
import { StatusBlock } from '../../ui/StatusBlock'
import { EventsSkeleton } from '../lists/EventsSkeleton'

/** Stands in place of a country or competition that the sports tree does not have, or not yet. */
export const TreeNodeState = observer(function TreeNodeState() {
  const [isLoading, setIsLoading] = useState(false)
  const load = async () => {
    setIsLoading(true)
    await core.sports.tree.update()
    setIsLoading(false)
  }
  if (!core.sports.tree.Sports.length && !isLoading) return <EventsSkeleton />
  return (
    <StatusBlock
      icon="calendar"
      title={Globals.translate('live_events.empty')}
      text={Globals.translate('page.empty_hint')}
      onRetry={() => void load()}
      retrying={isLoading}
    />
  )
})
