/*
 * Checks what the classic modal shows for given features and tabs, through its presenter models
 * and the real betslip store, without rendering. The first table covers title, sub-tabs and
 * footer, and the later tests cover separate main tabs and the order of confirmation and reward
 * wheel. State lives in shared stores and slots, so each test first sets up what it relies on.
 */
import { appStore } from '@/base/appStore'
import type { BetslipTab } from '@/base/modalSlots'
import { betslipStore } from '@/betslip/betslipStore'
import { overrideFeatures } from '@/config/features'
import { installTexts } from '@/test/installTexts'
import { BetslipModalPM } from './BetslipModalPM'
import { BetslipSubTabsPM } from './BetslipSubTabsPM'
import { clearSpinWheelData, isSpinWheelOpen } from './modalSlots'
import { modalTitle } from './modalTitle'

jest.mock('@/platform/secureStorage')

beforeAll(installTexts)

/**
 * The two models keep no state of their own, so one instance of each serves all the tests.
 */
const modal = new BetslipModalPM()
const subTabs = new BetslipSubTabsPM()

// Each row holds the features, the tab to open, then the expected title, sub-tab labels and
// footer. With `new` on, asking for 'slip' still gives "My Bets" and no footer. In v2 the slip has
// no sub-tab row, hence the empty labels.
test.each<[object, BetslipTab, string, string, boolean]>([
  [{ new: true }, 'slip', 'My Bets', 'Open Closed Cashout', false],
  [{ new: false }, 'slip', 'Betslip', 'Betslip Open Closed Cashout', true],
  [{ new: false }, 'settled', 'My Bets', 'Betslip Open Closed Cashout', false],
  [{ new: false, v2: true }, 'slip', 'Betslip', '', true],
  [{ new: false, v2: true }, 'open', 'My Bets', 'Open Closed Cashout', false],
])('with %j, opened on "%s"', (betslip, tab, title, labels, showFooter) => {
  appStore.features = overrideFeatures({ betslip })
  betslipStore.openAndNavigate(tab)
  // The labels count only if the modal would show the row, as in the modal's body.
  const shownLabels = modal.showSubTabs ? subTabs.tabs.map((each) => subTabs.getTabText(each)).join(' ') : ''
  expect([modalTitle(), shownLabels, modal.showFooter]).toEqual([title, labels, showFooter])
})

test('the slip can stand among the main tabs alone', () => {
  appStore.features = overrideFeatures({
    betslip: { new: false, mainTabs: ['slip', 'open'], tabs: ['open', 'settled', 'cashout'] },
  })
  // 'settled' is missing from the main tabs, so it can be reached only through the second row,
  // which must therefore show.
  betslipStore.openAndNavigate('settled')
  expect([subTabs.activeTab, subTabs.showMyBetsSubTabs, modal.showFooter]).toEqual(['settled', true, false])
  subTabs.onTabPress('slip')
  expect([subTabs.activeTab, subTabs.showMyBetsSubTabs, modal.showFooter]).toEqual(['slip', false, true])
})

test('the confirmation steps aside for the wheel, comes back, and the back key ends both', () => {
  const clearWheel = jest.fn()
  clearSpinWheelData.fill(clearWheel)
  betslipStore.showBetsConfirmation()
  isSpinWheelOpen.fill(() => true)
  expect(modal.showModal).toBe(false)
  isSpinWheelOpen.fill(() => false)
  expect([modal.showModal, modal.isShowBetslipConfirmation]).toEqual([true, true])
  // The receipt is showing, so this takes the `onContinueBetting` path. That explains the single
  // call to clear the wheel as well as the closed modal.
  modal.onRequestClose()
  expect([modal.showModal, modal.isShowBetslipConfirmation, clearWheel.mock.calls.length]).toEqual([false, false, 1])
})
