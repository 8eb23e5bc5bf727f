import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { Globals } from '@/base/Globals'
import { core } from '@/core'
import { EventsSkeleton } from '@/sports/lists/EventsSkeleton'
import { StatusBlock } from '@/ui/feedback/StatusBlock'

/** Shown for a country or competition that is not, or not yet, in the sports tree. */
export const TreeNodeState = observer(function TreeNodeState() {
  const { tree } = core.sports
  const [hasFailed, setHasFailed] = useState(false)
  const [isLoading, setIsLoading] = useState(false)
  useEffect(() => void tree.ready().catch(() => setHasFailed(true)), [tree])
  const load = async () => {
    setIsLoading(true)
    await tree.update()
    setIsLoading(false)
  }
  if (!tree.isLoaded && !hasFailed) return <EventsSkeleton />
  const texts = tree.isLoaded
    ? (['calendar', 'live_events.empty', 'page.empty_hint'] as const)
    : (['cloud-off', 'page.not_loaded', 'page.check_connection'] as const)
  return (
    <StatusBlock
      icon={texts[0]}
      title={Globals.translate(texts[1])}
      text={Globals.translate(texts[2])}
      onRetry={() => void load()}
      retrying={isLoading}
    />
  )
})
