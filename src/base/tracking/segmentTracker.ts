/*
 * Sends two kinds of named events straight to the Segment client instead of through
 * core.analytics, with their facts passed through withoutSecrets first.
 */
import { withoutSecrets } from '@/platform/errors/withoutSecrets'
import { segment, type SegmentClient } from '@/platform/trackers/segment'
import type { Facts } from '@/platform/trackers/TrackerRow'
import { Tracker } from './Tracker'

class SegmentTracker extends Tracker<SegmentClient> {
  trackEvent(event: 'Registration Succeeded' | 'Deposit Succeeded', facts: Facts = {}): void {
    this.use((client) => client.track(event, withoutSecrets(facts) as Facts))
  }
}

export const segmentTracker = new SegmentTracker(segment)
