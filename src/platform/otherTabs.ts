import type { otherTabs as OtherTabs } from './otherTabs.web'

/** A phone has no other tabs. */
export const otherTabs: typeof OtherTabs = { exist: false, tell() {}, listen() {} }
