import { firstTexts } from './firstTexts'
import { laterTexts } from './laterTexts'

/**
 * All texts by key. Keys are flat: "header.wallet_menu.deposit" is one key. "{name}" is a placeholder, "_plural" marks
 * the plural, and ".no_amount" the variant for an error that arrives without its amount.
 */
export const enUs = { ...firstTexts, ...laterTexts }
