import type { Biometry } from './biometrics'

/** A page in a browser can't put a keychain entry behind the device's biometry. */
export const enrolledBiometry = async (): Promise<Biometry | undefined> => undefined
