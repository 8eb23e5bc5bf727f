import { observer } from 'mobx-react-lite'
import { useRef, useState, type ComponentRef } from 'react'
import { Platform, ScrollView, useWindowDimensions } from 'react-native'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { routeSection } from '@/base/routeSection'
import { core } from '@/core'
import { Blank } from '@/ui/controls/Blank'
import { Badge } from '@/ui/feedback/Badge'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { betslipPackageColors as colors } from './betslipPackageColors'
import { pressArea } from './heldPress'
import { useTabFromPrice } from './keyboardAccess'
import { CustomKeypad, QuickBetslip } from './lateParts'
import { customKeypadStore } from './stake/customKeypadStore'
import { QuickStakeField } from './stake/QuickStakeField'

/** A press outside the keys closes the keypad; without a keypad it opens the slip. */
const press = () => (customKeypadStore.isVisible ? customKeypadStore.onClose() : core.betslip.onToggleBetslip())

/** The button that opens the slip. */
export const openerId = 'betslip'

/** The bars and a quick bet take half of this. In a lower window they would leave the page less than the other half. */
const roomForQuickBet = 820

/** Whether the bet got its stake on an earlier page. With its total and buttons it takes too much of the next one. */
function useIsLeftover({ bet, stake }: typeof core.betslip.quickBetslip): boolean {
  const { id } = appStore.visit
  const staked = stake ? bet : undefined
  const [opening, setOpening] = useState({ id, staked })
  if (opening.id !== id) setOpening({ id, staked })
  return bet !== undefined && opening.staked === bet
}

/** The closed slip: its selection count, or on sports pages the quick bet for a single selection. */
export const ClosedBetslipTab = observer(function ClosedBetslipTab() {
  const { selections, quickBetslip, isOpen } = core.betslip
  const height = useRef(0)
  const opener = useTabFromPrice()
  const hasRoom = useWindowDimensions().height >= roomForQuickBet
  const isLeftover = useIsLeftover(quickBetslip)
  const bet = useRef<ComponentRef<typeof ScrollView>>(null)
  // The open slip covers it. It keeps its space, so that the page beneath needs no relayout.
  if (isOpen) return <ThemedView style={{ height: height.current }} />

  const { size } = selections
  const title = Globals.translate('betslip.betslip')
  const showFields = () => bet.current?.scrollToEnd({ animated: false })
  const isQuick = size === 1 && quickBetslip.bet !== undefined && hasRoom && !isLeftover && routeSection.isSports
  return (
    <ThemedButton
      {...pressArea}
      onLayout={({ nativeEvent }) => (height.current = nativeEvent.layout.height)}
      onPress={press}
      style={[styles.tab, size > 0 && inView]}
    >
      <ThemedButton
        ref={opener}
        nativeID={openerId}
        accessibilityLabel={size ? `${title}, ${size}` : title}
        accessibilityState={{ expanded: false }}
        aria-expanded={false}
        activeOpacity={1}
        onPress={press}
        style={isQuick ? styles.top : styles.row}
      >
        <ThemedView style={styles.handle} />
        {!isQuick && (
          <>
            <ThemedText style={styles.title}>{title}</ThemedText>
            <Blank />
            {size > 0 && <Badge value={size} />}
          </>
        )}
      </ThemedButton>
      {isQuick && (
        <ScrollView ref={bet} onContentSizeChange={showFields} onLayout={showFields} style={fit}>
          {/* A navigation unmounts the field that is being typed into, which closes the keypad. */}
          <QuickBetslip key={appStore.visit.id} store={quickBetslip} />
        </ScrollView>
      )}
      <InlineKeypad />
    </ThemedButton>
  )
})

const InlineKeypad = observer(function InlineKeypad() {
  const { field } = customKeypadStore
  if (!field) return null
  return (
    <>
      <CustomKeypad hidePredefined={field instanceof QuickStakeField} />
      <ThemedView style={styles.edge} />
    </>
  )
})

/** In a low browser window the bars scroll away, but not what was picked. */
const inView: object = Platform.OS === 'web' ? { position: 'sticky', bottom: 0 } : {}

/** With the keypad open, a short window can't fit the whole bet; its fields are at the end. */
const fit = { flexGrow: 0, flexShrink: 1 }

const styles = createStyle({
  tab: { flexShrink: 1, borderTopWidth: 2, borderTopColor: colors.brands.b1, backgroundColor: colors.bg1 },
  row: { height: 44, paddingTop: 8, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  top: { height: 10 },
  handle: {
    position: 'absolute',
    top: 5,
    left: '50%',
    width: 50,
    height: 3,
    marginLeft: -25,
    borderRadius: 2,
    backgroundColor: colors.text.primary,
  },
  edge: { height: 10, backgroundColor: colors.bg2 },
  title: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: colors.text.primary },
})
