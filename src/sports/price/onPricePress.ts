import { observable, runInAction } from 'mobx'
import { slot } from '../../base/hook'
import type { SelectionNode } from '../../core'

/**
 * A price was pressed. The betslip fills this: it asks for the account's promotions again, then puts the selection on
 * the slip or takes it off, which sets `selected` on the node. No selection: a price without one was pressed.
 */
export const onPricePress = slot((_selection?: SelectionNode): void => {})

const building = observable.box<{ isOn: () => boolean }>({ isOn: () => false }, { deep: false })

/** While a same-game parlay is put together, prices of the event page say "ADD" and "REMOVE". */
export const isBuildingBet = (): boolean => building.get().isOn()

/** The betslip tells where to look. Buttons that are on screen already follow from then on. */
export const followBetBuilder = (isOn: () => boolean): void => runInAction(() => building.set({ isOn }))
