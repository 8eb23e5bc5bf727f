/*
 * Shows outrights as a card that other pages can embed, or as a scrolling screen of its own. The
 * presentation model supplies the events, and whenever its filtered list is empty the state view
 * takes over, from which a retry starts a new load.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { appStore, type PageProps } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { SkeletonLoader } from '@/cms/pages/SkeletonLoader'
import { presenter } from '@/ui/binding/presenter'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedView } from '@/ui/theme/themed'
import { OutrightCouponsPM, type OutrightCouponsProps } from './OutrightCouponsPM'
import { OutrightRow } from './OutrightRow'

/** Loading, error and empty states of an outright list. */
export const OutrightsState = observer(function OutrightsState({ pm }: { pm: OutrightCouponsPM }) {
  // Loading comes first because a new load also clears hasFailed; otherwise the empty text would
  // appear while the request is running.
  if (pm.loading) return <SkeletonLoader visible isOverlay={false} layout={skeleton} />
  // Each choice holds the icon, the title key and the text key, in the order in which they are
  // read below.
  const texts = pm.hasFailed
    ? (['cloud-off', 'live_events.not_loaded', 'page.check_connection'] as const)
    : (['calendar', 'outrights.empty', 'outrights.empty_hint'] as const)
  return (
    <StatusBlock
      icon={texts[0]}
      title={Globals.translate(texts[1])}
      text={Globals.translate(texts[2])}
      onRetry={() => void pm.load()}
    />
  )
})

const skeleton = [{ key: 'outrights', width: '100%', height: 280 }]

/** A vertical list of a sport's outrights. */
export const OutrightCouponsView = presenter<OutrightCouponsProps, OutrightCouponsPM>(
  OutrightCouponsPM,
  function OutrightCouponsView({ pm }) {
    // The list is tested before the loading state, so rows already held stay visible during a
    // reload or after a failed one.
    if (!pm.outrights.length) return <OutrightsState pm={pm} />
    return (
      <ThemedView style={styles.card}>
        {pm.outrights.map((outright, index) => (
          <OutrightRow key={outright.id} outright={outright} index={index} />
        ))}
      </ThemedView>
    )
  },
)

/** The same list as a screen, for the last viewed sport. */
export function OutrightCouponsScreen({ params }: PageProps) {
  // The initializer runs once per mount, so this screen keeps its sport when the store's sport
  // changes later. An empty parameter also falls back to the store.
  const [sport] = useState(() => params.sport || appStore.sport)
  return (
    <ThemedScrollView style={styles.page}>
      <OutrightCouponsView sport={sport} />
    </ThemedScrollView>
  )
}

const styles = createStyle({
  page: { flex: 1, backgroundColor: '@couponsViewBackground' },
  card: { margin: 8, borderRadius: 6, overflow: 'hidden' },
})
