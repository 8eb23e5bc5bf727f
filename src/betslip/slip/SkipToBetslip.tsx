/** Phones have no Tab key; see the web twin. */
export const SkipToBetslip = () => null
