import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { skinRegistry } from '@/config/skinRegistry'
import { getPaymentImages } from '@/payments/getPaymentImages'
import type { WithdrawalMethod } from '@/payments/methodFilters'
import { MethodRow, MethodTile, useTileWidth } from '@/payments/parts/MethodTile'
import { ErrorText } from '@/payments/parts/texts'
import { paymentsStore } from '@/payments/paymentsStore'
import { device } from '@/platform/device'
import { showAlert } from '@/ui/overlays/showAlert'
import { createStyle } from '@/ui/theme/resolveStyle'
import { Variables } from '@/ui/theme/Variables'
import { ATM_CASH, usesSavedAccounts, mappedTypeOf } from './withdrawalRequest'

const { Features, translate } = Globals

function isEnabledWithdrawalMethod({ id, paymentMethodCode: code }: WithdrawalMethod): boolean {
  if (code === ATM_CASH) return true
  const isBacked = paymentsStore.withdrawalMethodsFiltered.some((method) => method.id === id)
  return isBacked && usesSavedAccounts(mappedTypeOf(code) ?? code)
}

function disabledWithdrawalMethod(brand: string): void {
  const text = `${brand} ${translate('withdrawal.disabled')}`
  // Android cuts a long title.
  showAlert(device.isAndroid ? '' : text, device.isAndroid ? text : '', [{ text: 'Cancel' }])
}

function logoOf(label: string) {
  const logos = skinRegistry.skinStyles.withdrawalLogos
  return Object.hasOwn(logos, label.toLowerCase()) ? logos[label.toLowerCase()] : getPaymentImages(label)
}

interface Props {
  selected: WithdrawalMethod | undefined
  onChange: (method: WithdrawalMethod) => void
}

/** Boxes in a grid, or one row for each method. */
export const WithdrawalMethodTiles = observer(function WithdrawalMethodTiles({ selected, onChange }: Props) {
  const isGrid = Features('account.withdrawal.horizontalLayout') === true
  const showsAll = Features('account.withdrawal.greyedOutFlow') === true
  const isTinted = Features('account.withdrawal.methodImagesColorOverlay') === true
  const { withdrawalMethods, withdrawalMethodsFiltered } = paymentsStore
  const methods = withdrawalMethods.filter(
    (method) => showsAll || method.paymentMethodCode === ATM_CASH || withdrawalMethodsFiltered.includes(method),
  )
  const width = useTileWidth(methods.length)
  if (!methods.length) {
    const reason = withdrawalMethods.length
      ? 'withdraw.complete_deposit_before_withdrawal'
      : 'withdraw.not_allowed.para1'
    return <ErrorText>{translate(reason)}</ErrorText>
  }
  return (
    <MethodRow
      horizontal={isGrid}
      accessibilityLabel={translate('withdrawal.select_method')}
      contentContainerStyle={[styles.list, isGrid && styles.grid]}
    >
      {methods.map((method) => {
        const label = method.paymentMethodCode === 'SIGHTLINE' ? 'PLAY+' : method.paymentMethodCode
        const isSelected = method.id === selected?.id
        const isOff = showsAll && !isEnabledWithdrawalMethod(method)
        const isGrey = isOff && isGrid
        return (
          <MethodTile
            key={method.id}
            label={label}
            logo={logoOf(label)}
            selected={isSelected}
            onPress={() => (isOff || method.disabled ? disabledWithdrawalMethod(method.brand) : onChange(method))}
            style={[
              isGrid ? [styles.box, { width }] : styles.row,
              isSelected && styles.selected,
              isGrey && [styles.grey, { borderWidth: Variables.ImageButton.imageDisabled.borderWidth }],
            ]}
            logoStyle={[isTinted && styles.tintedLogo, isGrey && styles.greyLogo]}
            labelStyle={isTinted && styles.tintedLabel}
          />
        )
      })}
    </MethodRow>
  )
})

const tile = {
  borderColor: '@withdrawalMethodBorderColor',
  backgroundColor: '@withdrawalMethodBackgroundColor',
} as const

const styles = createStyle({
  list: { gap: 8 },
  grid: {
    padding: '@withdrawalContainerPadding',
    width: '@withdrawalContainerWidth',
    display: '@withdrawalContainerDisplay',
    flexDirection: '@withdrawalContainerFlexDirection',
    flexWrap: '@withdrawalContainerFlexWrap',
    justifyContent: '@withdrawalContainerJustifyContent',
  },
  box: { ...tile, borderWidth: 4 },
  row: { ...tile, height: 64, borderWidth: 2 },
  selected: { borderColor: '@withdrawalMethodBorderColorActive' },
  // The whole tile fades: a dark logo would vanish on a transparent one.
  grey: { opacity: 0.4, borderColor: '@withdrawalMethodsImageTintColor' },
  greyLogo: { backgroundColor: '@withdrawalMethodsImageDisabledBackgroundColor' },
  tintedLogo: { tintColor: '@withdrawalMethodsImageTintColor' },
  tintedLabel: { color: '@withdrawalMethodsImageTintColor' },
})
