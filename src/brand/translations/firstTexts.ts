import { betslip } from './betslip'
import { common } from './common'
import { eventPage } from './eventPage'
import { frame } from './frame'
import { pages } from './pages'
import { session } from './session'
import { sports } from './sports'

type Joined<Tables> = Tables extends [infer First, ...infer Rest] ? First & Joined<Rest> : unknown

/** Not a spread: an object with a prototype changes its shape with each of the many keys, which slows the start. */
const join = <Tables extends object[]>(...tables: Tables) =>
  Object.assign(Object.create(null), ...tables) as Joined<Tables>

/** Texts loaded at boot: the shell, the sports pages, and messages that may appear at any time. */
export const firstTexts = join(common, frame, pages, sports, eventPage, betslip, session)
