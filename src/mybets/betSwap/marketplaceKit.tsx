import type { StyleProp, ViewStyle } from 'react-native'
import { View } from 'react-native'
import { Globals } from '@/base/Globals'
import { Button } from '@/ui/controls/Button'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { showAlert } from '@/ui/overlays/showAlert'

// Stands in for the marketplace's own native views, with their props. It sells and lists nothing, and says so.

interface MarketplaceConfig {
  accountId: string
  sessionToken: string
}

interface BSKButtonProps {
  config: MarketplaceConfig & { betId: number; disabled: boolean }
  style: StyleProp<ViewStyle>
}

/** The offer to sell one bet. */
export function BSKButton({ config, style }: BSKButtonProps) {
  return (
    <View style={[style, { justifyContent: 'flex-end' }]}>
      <Button
        kind="second"
        label={Globals.translate('betswap.sell')}
        disabled={config.disabled}
        onPress={() => showAlert(Globals.translate('betswap.closed'), Globals.translate('betswap.closed_hint'))}
      />
    </View>
  )
}

interface BSKAdsProps {
  config: MarketplaceConfig
  style: StyleProp<ViewStyle>
  onClose: () => void
}

/** The bets that others offer. */
export function BSKAds({ style, onClose }: BSKAdsProps) {
  return (
    <View style={style}>
      <StatusBlock
        icon="swap"
        title={Globals.translate('betswap.closed')}
        text={Globals.translate('betswap.closed_hint')}
        style={{ paddingBottom: 20 }}
      />
      <Button label={Globals.translate('forms.close')} style={{ width: 180, alignSelf: 'center' }} onPress={onClose} />
    </View>
  )
}
