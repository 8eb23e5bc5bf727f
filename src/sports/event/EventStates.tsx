import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'
import { PageMissing, PageNotLoaded } from '@/ui/feedback/NotLoaded'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import type { EventDetailPM } from './EventDetailPM'

// The states shown when an event has no markets to display.

interface EventMissingProps {
  pm: EventDetailPM
  loading: ReactNode
  /** Of a page whose header comes with its event. */
  header?: ReactNode
}

/** While the page has no event: it is loading, could not be loaded or does not exist. */
export const EventMissing = observer(function EventMissing({ pm, loading, header }: EventMissingProps) {
  const { hasFailed, value } = pm.lookup
  if (!hasFailed && value !== null) return loading
  return (
    <>
      {header}
      {hasFailed ? <PageNotLoaded title={Globals.translate('event.not_loaded')} of={pm.lookup} /> : <PageMissing />}
    </>
  )
})

export function EventGone() {
  return (
    <StatusBlock icon="calendar" title={Globals.translate('event.gone')} text={Globals.translate('event.gone_hint')} />
  )
}

export const EventOver = observer(function EventOver({ event }: { event: EventNode }) {
  const score = event.scores?.inplayScore
  const text = score ? Globals.translate('event.final_score', '', { score }) : Globals.translate('event.over_hint')
  const title = Globals.translate(event.isRacing ? 'event.race_over' : 'event.over')
  return <StatusBlock icon="flag" title={title} text={text} />
})
