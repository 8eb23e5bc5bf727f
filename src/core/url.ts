/** A value in a URL or a form. */
export type Value = string | number | boolean | null | undefined | readonly (string | number)[]

const loneSurrogates = /[\uD800-\uDFFF]/gu

/** The one place where values are percent-encoded. A truncated text may end in half an emoji, which can't be encoded. */
const encode = (value: Value): string => encodeURIComponent(String(value).replace(loneSurrogates, '\uFFFD'))

/** The text of a query or a form, in the order of the record's members. */
export const serialize = (parameters: Readonly<Record<string, Value>>): string =>
  Object.entries(parameters)
    .map(([name, value]) => `${encode(name)}=${encode(value)}`)
    .join('&')

/** A URL whose values stay in their places: path`/combos/${id}?from=${day}`. */
export function path(literals: TemplateStringsArray, ...values: (string | number | boolean)[]): string {
  return values.reduce<string>((url, value, position) => {
    // Dots alone would step up in the path, encoded or not.
    if (!/[?&]/.test(url) && /^\.\.?$/.test(String(value))) throw new Error('No part of a path')
    return url + encode(value) + literals[position + 1]
  }, literals[0] ?? '')
}

/** Like `serialize`, without the parameters that have no value. */
export const serializePresent = (parameters: Readonly<Record<string, Value>>): string =>
  serialize(Object.fromEntries(Object.entries(parameters).filter(([, value]) => value !== undefined && value !== null)))
