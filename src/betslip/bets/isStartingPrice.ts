/** Whether a leg of a placed bet is settled at the starting price. */
export const isStartingPrice = (leg: { odds?: { priceType?: string } } | undefined): boolean =>
  leg?.odds?.priceType === 'STARTING'
