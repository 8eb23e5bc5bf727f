import type { EventNode, KeyMarket } from '@/core'

export interface HighlightsDisplayProps {
  events?: readonly EventNode[] | undefined
  marketTypes?: readonly Pick<KeyMarket, 'type'>[] | undefined
}

export class HighlightsDisplayPM {
  constructor(readonly props: HighlightsDisplayProps) {}

  get events(): readonly EventNode[] {
    return (this.props.events ?? []).toSorted((a, b) => a.eventTime - b.eventTime)
  }

  /** The market type of all cards. */
  get keyMarket(): string | undefined {
    const { events, marketTypes } = this.props
    return marketTypes ? marketTypes[0]?.type : (events?.[0]?.Sport?.keyMarketTypes[0] ?? '')
  }
}
