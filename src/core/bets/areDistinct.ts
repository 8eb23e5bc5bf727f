/**
 * A Set merges equal values, so a repeat makes it smaller.
 */
export const areDistinct = (values: readonly unknown[]): boolean => new Set(values).size === values.length
