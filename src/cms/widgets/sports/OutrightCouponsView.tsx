/*
 * Shows a sport's outrights as a card of rows, or the same card as a whole scrolling screen.
 * OutrightsState wraps the load state of the model's events, with a skeleton while they load and a
 * block with a retry action when there is nothing to list. Views that draw the outrights
 * differently can share it by passing in their own children.
 */
import { useState, type ReactNode } from 'react'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import type { PageProps } from '@/base/routeTable'
import { SkeletonLoader } from '@/cms/pages/SkeletonLoader'
import { presenter } from '@/ui/binding/presenter'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedView } from '@/ui/theme/themed'
import { OutrightCouponsPM } from './OutrightCouponsPM'
import { OutrightRow } from './OutrightRow'

interface OutrightsStateProps {
  pm: OutrightCouponsPM
  /** The caller may show only some of the loaded outrights. */
  isEmpty: boolean
  children: ReactNode
}

/**
 * The caller builds the children before the load state is known, so they must cope with an empty
 * list. pm.fetch can be passed as it is, because the model binds its methods.
 */
export function OutrightsState({ pm, isEmpty, children }: OutrightsStateProps) {
  return (
    <LoadState
      of={pm.events}
      loading={<SkeletonLoader visible isOverlay={false} layout={skeleton} />}
      errorTitle={Globals.translate('live_events.not_loaded')}
      isEmpty={() => isEmpty}
      empty={
        <StatusBlock
          icon="calendar"
          title={Globals.translate('outrights.empty')}
          text={Globals.translate('outrights.empty_hint')}
          onRetry={pm.fetch}
        />
      }
    >
      {() => children}
    </LoadState>
  )
}

const skeleton = [{ key: 'outrights', width: '100%', height: 280 }]

/** A vertical list of a sport's outrights. */
export const OutrightCouponsView = presenter(OutrightCouponsPM, function OutrightCouponsView({ pm }) {
  return (
    <OutrightsState pm={pm} isEmpty={!pm.outrights.length}>
      <ThemedView style={styles.card}>
        {pm.outrights.map((outright, index) => (
          <OutrightRow key={outright.id} outright={outright} index={index} />
        ))}
      </ThemedView>
    </OutrightsState>
  )
})

/** The same list as a screen, for the last viewed sport. */
export function OutrightCouponsScreen({ params }: PageProps<'COUPONS_VIEW'>) {
  // Chosen at the first render and kept while the screen is mounted, so a later change of
  // appStore.sport doesn't swap the list.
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
