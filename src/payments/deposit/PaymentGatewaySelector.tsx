/*
 * Lets the customer pick one of the store's deposit methods, each drawn as a tile with its logo.
 * The choice is kept by the parent: a press only reports the key, and the tile becomes selected
 * when that key comes back as activeGateway.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { getPaymentImages } from '@/payments/getPaymentImages'
import { MethodRow, MethodTile, useTileWidth } from '@/payments/parts/MethodTile'
import { paymentsStore } from '@/payments/paymentsStore'
import { Gateway } from '@/payments/paymentTypes'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'

const { Features, translate } = Globals

interface Props {
  /**
   * Empty while no method is chosen, as after a dismissed PayPal approval; no tile is selected
   * then.
   */
  activeGateway: string
  /** The bonus-code box is open. */
  showInput: boolean
  onPaymentChange: (key: string) => void
}

/** The deposit methods: a scrolling row, or a grid where the theme lets it wrap. */
export const PaymentGatewaySelector = observer(function PaymentGatewaySelector(props: Props) {
  const { activeGateway, showInput, onPaymentChange } = props
  // Used only where the theme sets no tile width of its own.
  const width = useTileWidth(paymentsStore.depositMethods.length)
  return (
    <MethodRow accessibilityLabel={translate('deposit.choose_method')} contentContainerStyle={styles.row}>
      {paymentsStore.depositMethods.map((key) => {
        const isActive = key === activeGateway
        // Only the active tile can be locked, and only with the code box open and the flag exactly
        // true; the others can still be pressed. A method without a logo gets the one of Paysafe.
        return (
          <MethodTile
            key={key}
            label={key}
            logo={getPaymentImages(key) ?? getPaymentImages(Gateway.Paysafe)}
            selected={isActive}
            locked={isActive && showInput && Features('account.deposit.disableGatewaySelect') === true}
            onPress={() => onPaymentChange(key)}
            style={[
              styles.tile,
              { width: desiredSkinTheme.paymentGatewayContainerWidth ?? width },
              isActive && Features('account.deposit.highlightSelectedPaymentMethod') && styles.active,
            ]}
            logoStyle={styles.logo}
          />
        )
      })}
    </MethodRow>
  )
})

/**
 * Every tile has the border of 4, so highlighting the active one changes just its colour and moves
 * nothing. The active style comes after the tile's in the list, which is why its colour wins.
 */
const styles = createStyle({
  row: {
    gap: 8,
    paddingRight: '@depositGatewayContainerRightPadding',
    width: '@gatewaysContainerWidth',
    display: '@gatewaysContainerDisplay',
    flexWrap: '@gatewaysContainerFlexWrap',
    justifyContent: '@gatewaysContainerJustifyContent',
  },
  tile: {
    margin: '@paymentGatewayContainerMargin',
    minWidth: '@depositGatewayWidth',
    paddingHorizontal: '@paymentGatewayContainerHorizontalPadding',
    borderWidth: 4,
    borderColor: '@paymentGatewayBorderColor',
    backgroundColor: '@depositGatewayBgColor',
  },
  active: { borderColor: '@paymentActiveGatewayBorderColor' },
  logo: { tintColor: '@paymentGatewayImageTintColor' },
})
