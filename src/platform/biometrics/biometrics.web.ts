import type { Biometry } from './biometrics'

/** A web page can't protect a keychain entry with biometry. */
export const enrolledBiometry = async (): Promise<Biometry | undefined> => undefined
