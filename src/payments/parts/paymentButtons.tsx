import { Button, type ButtonProps } from '@/ui/controls/Button'
import { createStyle } from '@/ui/theme/resolveStyle'

type Props = Pick<ButtonProps, 'label' | 'onPress' | 'busy' | 'disabled'>

export function DepositButton(props: Props) {
  return (
    <Button {...props} style={props.disabled ? styles.depositDisabled : styles.deposit} labelStyle={styles.label} />
  )
}

export function WithdrawButton(props: Props) {
  return (
    <Button {...props} style={props.disabled ? styles.withdrawDisabled : styles.withdraw} labelStyle={styles.label} />
  )
}

const styles = createStyle({
  deposit: { borderWidth: 0, backgroundColor: '@paymentsButtonBg' },
  depositDisabled: { borderWidth: 0, backgroundColor: '@depositButtonBgDisabled' },
  withdraw: { borderColor: '@paymentsWithdrawButtonBorderColor', backgroundColor: '@paymentsButtonBg' },
  withdrawDisabled: { borderWidth: 0, backgroundColor: '@paymentsButtonBgDisabled' },
  label: { color: '@paymentsButtonText' },
})
