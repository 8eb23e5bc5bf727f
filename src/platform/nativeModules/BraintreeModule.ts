export interface DropInResult {
  nonce?: string
  payerId?: string
}

/** PayPal's native drop-in, which rejects when it is dismissed. A build that links the vendor's module sets it here. */
export const BraintreeModule: { showDropIn?: (clientToken: string) => Promise<DropInResult> } = {}
