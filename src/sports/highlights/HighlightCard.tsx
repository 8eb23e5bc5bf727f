import { observer } from 'mobx-react-lite'
import { useContext, useEffect, useMemo } from 'react'
import { Globals } from '@/base/Globals'
import { PageContext } from '@/ui/binding/PageContext'
import { lazyView } from '@/ui/lazy/lazyView'
import { placeholder } from '@/ui/lazy/placeholder'
import { HighlightCardPM, type HighlightCardProps } from './HighlightCardPM'
import { HighlightCardV1 } from './HighlightCardV1'

const HighlightCardV2 = lazyView(async () => (await import('./HighlightCardV2')).HighlightCardV2, {
  loading: placeholder(170),
})

/** One event in the highlights strip. Not rendered without prices for the strip's market. */
export const HighlightCard = observer(function HighlightCard({ event, keyMarket }: HighlightCardProps) {
  const pm = useMemo(() => new HighlightCardPM({ event, keyMarket }), [event, keyMarket])
  const isOnScreen = useContext(PageContext)
  useEffect(() => {
    if (isOnScreen) pm.fetch()
  }, [pm, isOnScreen])
  if (!pm.selections.length) return null
  return Globals.Features('highlights.v2') ? <HighlightCardV2 pm={pm} /> : <HighlightCardV1 pm={pm} />
})
