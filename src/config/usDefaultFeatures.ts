/**
 * An empty layer: between the core's defaults and the skin's features it changes nothing.
 */
export const usDefaultFeatures = {}
