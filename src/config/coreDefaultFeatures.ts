/**
 * The lowest feature layer, which sets no path of its own.
 */
export const coreDefaultFeatures = {}
