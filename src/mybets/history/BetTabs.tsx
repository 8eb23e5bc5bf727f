/*
 * Builds the three bet tabs from one recipe: a list with its filter and loading states for a
 * customer, a login prompt for anyone else. Each tab pairs a kind with a model, and the kind then
 * selects the list, the texts and the filter. The account is read inside an observer, so logging
 * in or out swaps the two views while the tab is open.
 */
import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import { Globals } from '@/base/Globals'
import { betslipStore } from '@/betslip/betslipStore'
import type { BetListTab } from '@/betslip/modal/modalSlots'
import { BetsSkeleton } from '@/mybets/BetsSkeleton'
import { betLists } from '@/mybets/stores/betLists'
import { accountStore } from '@/session/account/accountStore'
import { biometricStore } from '@/session/login/biometricStore'
import { loginStore } from '@/session/login/loginStore'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import { BetHistoryFilter } from './BetHistoryFilter'
import { BetHistoryList } from './BetHistoryList'
import { OpenBetsPM, SettledBetsPM } from './betTabModels'

/**
 * Made once, when the module loads. Calling betTab during a render would create a new component
 * type each time, and React would then unmount the tab and lose its state.
 */
const OpenBetsView = betTab('open', OpenBetsPM)
/**
 * Shares its model class with the open tab. Only the kind sets the two apart.
 */
const CashoutBetsView = betTab('cashout', OpenBetsPM)
const SettledBetsView = betTab('settled', SettledBetsPM)

export const betTabs = { open: OpenBetsView, cashout: CashoutBetsView, settled: SettledBetsView }

/** The model exists only for a customer, so it fetches when one logs in with the tab open. */
function betTab(kind: BetListTab, Model: new () => object): ComponentType {
  // Created outside BetTab for the same reason: its type has to stay the same from one render to
  // the next.
  const Tickets = presenter(Model, () => <BetTicketsView kind={kind} />)
  return observer(function BetTab() {
    return accountStore.account ? <Tickets /> : <LoginPrompt kind={kind} />
  })
}

const emptyTitles = {
  open: 'betslip.no_open_bets',
  settled: 'betslip.no_closed_bets',
  cashout: 'betslip.no_cashout_bets',
} as const

/** The filter stays while the bets load: mounting it again would undo the period that was just picked. */
function BetTicketsView({ kind }: { kind: BetListTab }) {
  // The filter sits outside LoadState, so a change of load state can't unmount it. The check for
  // the cash-out tab also narrows the kind to the two that the filter accepts.
  return (
    <ThemedView style={styles.tab}>
      {kind !== 'cashout' && <BetHistoryFilter type={kind} />}
      <LoadState
        of={betLists[kind]}
        loading={<BetsSkeleton />}
        errorTitle={Globals.translate('mybets.not_loaded')}
        empty={
          <StatusBlock
            icon="ticket"
            title={Globals.translate(emptyTitles[kind])}
            text={Globals.translate(`mybets.empty_hint.${kind}`)}
            titleStyle={styles.message}
          />
        }
      >
        {(bets) => <BetHistoryList bets={bets} kind={kind} />}
      </LoadState>
    </ThemedView>
  )
}

function logIn(): void {
  // The modal stays open only when a biometric login is possible. Otherwise it is closed before
  // the login starts.
  if (!biometricStore.canLogIn) betslipStore.toggleBetslipModal(false)
  void loginStore.startLogin()
}

function LoginPrompt({ kind }: { kind: BetListTab }) {
  // The kind fills a placeholder in the title, so one translation serves all three tabs.
  return (
    <>
      <StatusBlock
        icon="ticket"
        title={Globals.translate('mybets.log_in', '', { kind })}
        style={styles.prompt}
        titleStyle={styles.message}
      />
      <ThemedView style={styles.buttons}>
        <Button
          label={Globals.translate('header.login')}
          style={styles.login}
          labelStyle={styles.loginText}
          onPress={logIn}
        />
      </ThemedView>
    </>
  )
}

const styles = createStyle({
  tab: { flex: 1, paddingTop: 8 },
  prompt: { paddingBottom: 20 },
  message: { color: '@betslipModalOpenSettledLottoMainAreaNoBetsText' },
  buttons: { alignItems: 'center', backgroundColor: '@betslipModalOpenSettledLottoMainAreaLoginButtonsParent' },
  login: { width: 180, borderWidth: 0, backgroundColor: '@betslipModalOpenSettledLottoMainAreaLoginButtonContainer' },
  loginText: { color: '@betslipModalOpenSettledLottoMainAreaLoginButtonText' },
})
