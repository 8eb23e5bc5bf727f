import { LegendList } from '@legendapp/list/react-native'
import { observer } from 'mobx-react-lite'
import type { ReactElement } from 'react'
import { StyleSheet } from 'react-native'
import { Globals } from '../../base/Globals'
import { core } from '../../core'
import { device } from '../../platform/device'
import { StatusBlock } from '../../ui/StatusBlock'
import { LegRow, MultiBetFooter } from './MultiBetCard'
import { SectionHeader } from './SectionHeader'
import { SingleBetCard } from './SingleBetCard'
import { slipRows, type SlipRow } from './slipRows'
import { StakeAllSingles } from './StakeAllSingles'
import { TeaserHeader, TeaserLeg } from './TeaserBetCard'

function drawRow(row: SlipRow): ReactElement {
  switch (row.kind) {
    case 'section':
      return <SectionHeader type={row.type} first={row.first} count={row.count} />
    case 'single':
      return <SingleBetCard item={row.bet} />
    case 'stakeAll':
      return <StakeAllSingles />
    case 'leg':
      return <LegRow {...row.leg} />
    case 'teaser':
      return <TeaserHeader bet={row.bet} />
    case 'teaserLeg':
      return <TeaserLeg bet={row.bet} selection={row.selection} />
    case 'bet':
      return <MultiBetFooter bet={row.bet} />
  }
}

const usualHeight = 110
/** A little more than what shows, so that a slow scroll never meets an empty place. */
const drawDistance = 60
const listSize = { width: device.window.width, height: device.window.height * 0.7 }

/** Every bet on the slip. Only rows on screen are drawn, and of those only what has changed. */
export const SlipList = observer(function SlipList() {
  return (
    <LegendList
      data={slipRows(core.betslip.betslip)}
      keyExtractor={({ key }) => key}
      getItemType={({ kind }) => kind}
      renderItem={({ item }) => drawRow(item)}
      estimatedItemSize={usualHeight}
      estimatedListSize={listSize}
      drawDistance={drawDistance}
      ListEmptyComponent={
        <StatusBlock
          icon="receipt"
          title={Globals.translate('betslip.empty')}
          text={Globals.translate('betslip.empty_hint')}
        />
      }
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      style={styles.list}
    />
  )
})

const styles = StyleSheet.create({ list: { flex: 1 } })
