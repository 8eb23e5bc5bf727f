import { observer } from 'mobx-react-lite'
import { TextInputConstants } from '@/base/Constants'
import { Globals } from '@/base/Globals'
import { promotionsStore } from '@/betslip/bonuses/promotionsStore'
import { presenter } from '@/ui/binding/presenter'
import { Button } from '@/ui/controls/Button'
import { ContentTabs } from '@/ui/controls/ContentTabs'
import { TextField } from '@/ui/controls/fields/TextField'
import { LiveRegion } from '@/ui/feedback/LiveRegion'
import { LoadState } from '@/ui/feedback/LoadState'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { AccountPage } from '@/ui/layout/AccountPage'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedKeyboardAwareScrollView, ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { BonusCardList } from './BonusCardList'
import { BonusRow } from './BonusRow'
import { MyBonusesModel } from './MyBonusesModel'

export const MyBonusesScreen = presenter(MyBonusesModel, function MyBonusesScreen({ pm }) {
  return (
    <AccountPage kind="bare" title="header.user_menu.my_bonuses">
      <BonusTabs pm={pm} />
    </AccountPage>
  )
})

const BonusTabs = observer(function BonusTabs({ pm }: { pm: MyBonusesModel }) {
  if (pm.unverified) return <StatusBlock icon="id-card" title={pm.unverifiedText} />
  const tabs = pm.tabs.map((name) => ({
    title: Globals.translate(`mybonuses.tabs.${name}`, name),
    value:
      name === 'claim' ? (
        <ClaimBonusTab pm={pm} />
      ) : (
        <LoadState of={pm.promotions} errorTitle={Globals.translate('mybonuses.not_loaded')}>
          {() => <BonusList pm={pm} tab={name} />}
        </LoadState>
      ),
    enabled: true,
  }))
  return (
    <ContentTabs tabsContent={tabs} initialPage={pm.initial} onChangeTab={pm.onChangeTab} barStyles={tabBarStyles} />
  )
})

const BonusList = observer(function BonusList({ pm, tab }: { pm: MyBonusesModel; tab: string }) {
  const list = pm.listOf(tab)
  if (!list.length)
    return (
      <StatusBlock
        icon="gift"
        title={Globals.translate('mybonuses.empty')}
        text={Globals.translate('promotion.mybonus.noactive')}
      />
    )
  return (
    <ThemedScrollView>
      <ThemedView style={styles.list}>
        {Globals.Features('account.bonuses.cardView') ? (
          <BonusCardList bonusData={list} />
        ) : (
          list.map((entitlement, index) => (
            <BonusRow
              key={`${entitlement.data.accountBonusId}_${index}`}
              entitlement={entitlement}
              isWagered={tab === 'active' && entitlement.turnoverBonus}
              onCancel={pm.onCancelBonusPopup}
            />
          ))
        )}
      </ThemedView>
    </ThemedScrollView>
  )
})

const ClaimBonusTab = observer(function ClaimBonusTab({ pm }: { pm: MyBonusesModel }) {
  const { claimResult } = pm
  if (pm.mustVerifyToClaim) return <ThemedText style={[styles.result, styles.error]}>{pm.unverifiedText}</ThemedText>
  return (
    <ThemedKeyboardAwareScrollView>
      <ThemedView style={styles.form}>
        <TextField
          value={pm.bonusCode}
          onChangeText={pm.onChangeBonusCode}
          onSubmitEditing={() => void pm.onClaimBonus()}
          placeholder={Globals.translate('deposit.bonus_code')}
          autoCapitalize="characters"
          autoCorrect={false}
          returnKeyType={TextInputConstants.returnKeyTypeDone}
          style={styles.field}
          inputStyle={styles.input}
        />
        <Button
          label={Globals.translate('deposit_redeem')}
          busy={promotionsStore.claiming.isRunning}
          onPress={() => void pm.onClaimBonus()}
          style={styles.apply}
        />
      </ThemedView>
      {claimResult && (
        <LiveRegion urgent says={claimResult.text}>
          <ThemedText style={[styles.result, claimResult.isSuccess ? styles.success : styles.error]}>
            {claimResult.text}
          </ThemedText>
        </LiveRegion>
      )}
    </ThemedKeyboardAwareScrollView>
  )
})

const tabBarStyles = createStyle({
  bar: { backgroundColor: '@tabBarBackground' },
  text: { color: '@tabBarInactiveText' },
  activeTab: { backgroundColor: '@tabBarBackgroundActive' },
  activeText: { color: '@tabBarActiveText' },
  underline: { backgroundColor: '@tabBarUndeline' },
})

const styles = createStyle({
  list: { paddingVertical: 8 },
  form: { margin: 16, marginBottom: 0, flexDirection: 'row', gap: 8 },
  field: { flex: 1 },
  input: { color: '@accountPromotionsFreebetClaimInputText' },
  apply: { width: 96 },
  result: { margin: 16, fontSize: 14, lineHeight: 20, fontWeight: '700', textAlign: 'center' },
  success: { color: '@accountPromotionsFreebetClaimSuccessText' },
  error: { color: '@accountPromotionsFreebetClaimErrorText' },
})
