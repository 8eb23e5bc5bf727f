import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { ImageSourcePropType } from 'react-native'
import { Globals } from '@/base/Globals'
import type { EventNode } from '@/core'
import { formatSport, setSelectionType } from '@/ui/format/texts'
import { FlagIcon } from '@/ui/icons/FlagIcon'
import { getImages } from '@/ui/icons/getImages'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedImage, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'
import { openCompetition, openSport } from './openSport'
import { SportSectionHeaderPM, SubTitlePM, type SportSectionHeaderProps, type SubTitleProps } from './SectionHeaderPMs'

// Headers for brands whose rows have no price grid.

/** A brand may have its own image for a sport's best known league. */
function imageOf({ sport, text, props }: SportSectionHeaderPM): ImageSourcePropType {
  const custom = Globals.Features(`sportMenu.icons.custom.${sport}.icon`)
  const isOwn = sport === 'BASKETBALL' && (props.title === 'NBA' || text === 'Basketball')
  return custom && isOwn ? custom : getImages(sport)
}

export const SportSectionHeader = observer(function SportSectionHeader(props: SportSectionHeaderProps) {
  const pm = new SportSectionHeaderPM(props)
  const { isHighlighted } = props
  const width = Globals.Features('sportMenu.icons.v2') || Globals.Features('sportMenu.icons.v3') ? 18 : 30
  return (
    <ThemedView
      style={[styles.sport, isHighlighted && styles.highlightedSport, props.topBordered && { borderTopWidth: 0.6 }]}
    >
      <ThemedImage source={imageOf(pm)} style={[styles.sportIcon, { width }]} />
      <ThemedText accessibilityRole="header" style={[styles.sportName, isHighlighted && styles.highlightedSportName]}>
        {pm.text}
      </ThemedText>
    </ThemedView>
  )
})

/** The competition of the events below, with links to it and its sport. */
export const MarketsHeaderV2 = observer(function MarketsHeaderV2({ firstEvent }: { firstEvent: EventNode }) {
  const { inplay, sport, Sport, catName, compId, compName } = firstEvent
  const league = (
    <ThemedText numberOfLines={1} style={styles.league}>
      {`${(inplay ? Sport?.name : catName) ?? ''} - ${compName}`}
    </ThemedText>
  )
  return (
    <ThemedView style={styles.markets}>
      {inplay ? (
        <ThemedImage source={getImages(sport)} style={styles.smallIcon} />
      ) : (
        <FlagIcon country={catName.toLowerCase()} size={16} />
      )}
      {inplay ? (
        league
      ) : (
        <ThemedButton
          hitSlop={8}
          style={styles.leagueLink}
          onPress={() => openCompetition({ id: compId, name: compName, sport, catName })}
        >
          {league}
        </ThemedButton>
      )}
      <ThemedButton hitSlop={8} style={styles.more} onPress={() => openSport(sport)}>
        <ThemedText style={styles.detail}>{`All ${Sport?.name ?? ''}`}</ThemedText>
        <ThemedEntypoIcon name="chevron-right" size={16} style={styles.chevron} />
      </ThemedButton>
    </ThemedView>
  )
})

/** The price column titles. */
export function OddsHeader({ titles }: { titles: readonly string[] }) {
  return (
    <ThemedView style={styles.odds}>
      {titles.map((title, place) => (
        <ThemedText key={place} style={styles.oddsTitle}>
          {title}
        </ThemedText>
      ))}
    </ThemedView>
  )
}

export function SectionFooter({ sport, text = '' }: { sport: string; text?: string | undefined }) {
  return (
    <ThemedButton style={styles.footer} onPress={() => openSport(sport)}>
      <ThemedText style={styles.league}>{`${text} ${formatSport(sport)}`.trim()}</ThemedText>
      <ThemedEntypoIcon name="chevron-right" size={16} style={styles.chevron} />
    </ThemedButton>
  )
}

export const SubTitle = observer(function SubTitle({ children, ...props }: SubTitleProps & { children?: ReactNode }) {
  const pm = new SubTitlePM(props)
  const { title, data, markets, showMarketData } = props
  const marketNames = markets.map(({ type, name }) => (
    <ThemedText
      key={type}
      numberOfLines={2}
      style={[
        styles.marketName,
        Variables.SubTitle.subHeaderDetailText,
        Globals.Features('events.markets.layoutV2')
          ? styles.fixedMarketName
          : { fontSize: Variables.SubTitle.subHeaderText.fontSize },
      ]}
    >
      {name}
    </ThemedText>
  ))
  return (
    <ThemedView style={{ minHeight: pm.headerHeight }}>
      {pm.hasTitle && (
        <ThemedView style={[styles.title, data === null && styles.lightTitle]}>
          <ThemedText numberOfLines={1} style={styles.titleText}>
            {title}
          </ThemedText>
          {pm.isVertical && !pm.hasMarketRow && <ThemedView style={styles.columns}>{marketNames}</ThemedView>}
          {children}
        </ThemedView>
      )}
      {!pm.isVertical && pm.marketData && (
        <ThemedView
          style={[styles.keyMarket, { marginVertical: Globals.Features('events.markets.marginVertical') ?? 1 }]}
        >
          <ThemedText numberOfLines={1} style={[styles.detail, styles.cell]}>
            {pm.marketName}
          </ThemedText>
          {showMarketData && (
            <ThemedView style={styles.columns}>
              {pm.columns.map((type) => (
                <ThemedText key={type} style={[styles.column, styles.cell]}>
                  {setSelectionType(type)}
                </ThemedText>
              ))}
            </ThemedView>
          )}
        </ThemedView>
      )}
      {pm.hasMarketRow && (
        <ThemedView style={styles.keyMarket}>
          <ThemedView style={styles.cell} />
          <ThemedView style={[styles.columns, { flex: markets.length }]}>{marketNames}</ThemedView>
        </ThemedView>
      )}
    </ThemedView>
  )
})

const styles = createStyle({
  sport: {
    height: 44,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderColor: '@popularHomeAccordionHeaderContainerBorder',
    backgroundColor: '@popularHomeAccordionHeaderContainerBackground',
  },
  highlightedSport: {
    borderColor: '@homeLiveAccordionHeaderContainerBorder',
    backgroundColor: '@homeLiveAccordionHeaderContainerBackground',
  },
  sportIcon: { height: 30, resizeMode: 'contain', tintColor: '@goldText' },
  sportName: { fontSize: '@marketsHeaderTextSize', fontWeight: '700', color: '@popularHomeAccordionHeaderSportsText' },
  highlightedSportName: { color: '@homeLiveAccordionHeaderSportsText' },

  markets: { minHeight: 32, paddingHorizontal: 8, flexDirection: 'row', alignItems: 'center', gap: 6 },
  smallIcon: { width: 12, height: 12, tintColor: '@goldText' },
  leagueLink: { flex: 1 },
  league: { flex: 1, fontSize: 14, lineHeight: 18, fontWeight: '600', color: '@white' },
  more: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  detail: { fontSize: 12, lineHeight: 16, color: '@light2' },
  chevron: { color: '@light2' },

  odds: { flexDirection: 'row', justifyContent: 'flex-end' },
  oddsTitle: { width: 66, fontSize: 12, lineHeight: 16, textAlign: 'center', color: '@light2' },
  footer: { height: 44, paddingHorizontal: 12, flexDirection: 'row', alignItems: 'center' },

  title: {
    height: 30,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    backgroundColor: '@subTitleGestureWrapperBackgroundDark',
  },
  lightTitle: { backgroundColor: '@subTitleGestureWrapperBackgroundLight' },
  titleText: { flex: 1, fontSize: 14, lineHeight: 18, fontWeight: '700', color: '@white' },
  keyMarket: {
    minHeight: 28,
    paddingHorizontal: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: '@dark4',
  },
  cell: { flex: 1 },
  columns: { flex: 3, flexDirection: 'row', alignItems: 'center' },
  column: { fontSize: 12, lineHeight: 16, fontWeight: '700', textAlign: 'center', color: '@light2' },
  marketName: { flex: 1, textAlign: 'center', color: '@subTitleHeaderDetailTextV2' },
  fixedMarketName: { flex: 0, width: 70, fontSize: 10 },
})
