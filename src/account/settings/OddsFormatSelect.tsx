/*
 * Offers the three odds formats in a select that shows the format Globals holds and hands a choice
 * to the preferences store. As an observer it renders again when an observable value it read
 * changes.
 */
import { observer } from 'mobx-react-lite'
import { Select, type SelectProps } from '@/account/shared/Select'
import { Globals } from '@/base/Globals'
import { displayPreferencesStore } from '@/session/preferences/displayPreferencesStore'

const formats = ['DECIMAL', 'FRACTIONAL', 'MONEYLINE'] as const

const setFormat = (format: string) => void displayPreferencesStore.setOddsFormat(format)

export const OddsFormatSelect = observer(function OddsFormatSelect(
  props: Pick<SelectProps<string>, 'label' | 'style'>,
) {
  const items = formats.map((value) => ({ value, label: Globals.translate(`settings.odds.${value}`) }))
  return <Select {...props} items={items} value={Globals.oddsType} onChange={setFormat} />
})
