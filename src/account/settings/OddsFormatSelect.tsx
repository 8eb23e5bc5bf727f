import { observer } from 'mobx-react-lite'
import { Select, type SelectProps } from '@/account/shared/Select'
import { Globals } from '@/base/Globals'

const formats = ['DECIMAL', 'FRACTIONAL', 'MONEYLINE'] as const

/** Shows the format in use. How long a choice lasts is up to the screen. */
export const OddsFormatSelect = observer(function OddsFormatSelect(
  props: Pick<SelectProps<string>, 'label' | 'onChange' | 'style'>,
) {
  const items = formats.map((value) => ({ value, label: Globals.translate(`settings.odds.${value}`) }))
  return <Select {...props} items={items} value={Globals.oddsType} />
})
