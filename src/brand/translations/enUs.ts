import { firstTexts } from './firstTexts'
import { laterTexts } from './laterTexts'

/**
 * Every text of the app by its key. There is no nesting: "header.wallet_menu.deposit" is one key. "{name}" takes a
 * value, "_plural" is the text for more than one, ".no_amount" that for an error that comes without its amount.
 */
export const enUs = { ...firstTexts, ...laterTexts }
