export const brandFeatures = {}
