import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'
import { StatusBlock } from '@/ui/feedback/StatusBlock'

// The states shown when an event has no markets to display.

export function EventNotLoaded({ onRetry }: { onRetry: () => void }) {
  return (
    <StatusBlock
      icon="cloud-off"
      title={Globals.translate('event.not_loaded')}
      text={Globals.translate('page.check_connection')}
      onRetry={onRetry}
    />
  )
}

export function EventGone() {
  return (
    <StatusBlock icon="calendar" title={Globals.translate('event.gone')} text={Globals.translate('event.gone_hint')} />
  )
}

export const EventOver = observer(function EventOver({ event }: { event: EventNode }) {
  const score = event.scores?.inplayScore
  const text = score ? Globals.translate('event.final_score', '', { score }) : Globals.translate('event.over_hint')
  return <StatusBlock icon="flag" title={Globals.translate('event.over')} text={text} />
})
