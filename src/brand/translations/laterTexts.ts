import { account } from './account'
import { payments } from './payments'
import { registration } from './registration'
import { saferGambling } from './saferGambling'

/** Of screens and windows that load when they are first opened. They wait for these too. */
export const laterTexts = { ...account, ...registration, ...payments, ...saferGambling }
