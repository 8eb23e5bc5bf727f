/** A value in a URL or a form. */
export type Value = string | number | boolean | null | undefined | readonly (string | number)[]

const loneSurrogates = /[\uD800-\uDFFF]/gu

/** The one place where values are percent-encoded. A truncated text may end in half an emoji, which can't be encoded. */
const encode = (value: Value): string => encodeURIComponent(String(value).replace(loneSurrogates, '\uFFFD'))

/** A query string or form body, in the record's key order. */
export const serialize = (parameters: Readonly<Record<string, Value>>): string =>
  Object.entries(parameters)
    .map(([name, value]) => `${encode(name)}=${encode(value)}`)
    .join('&')

/** A URL whose values stay in their places: path`/combos/${id}?from=${day}`. */
export function path(literals: TemplateStringsArray, ...values: (string | number | boolean)[]): string {
  return values.reduce<string>((url, value, position) => {
    // "." and ".." would traverse the path, even when encoded.
    if (!/[?&]/.test(url) && /^\.\.?$/.test(String(value))) throw new Error('No part of a path')
    return url + encode(value) + literals[position + 1]
  }, literals[0] ?? '')
}

/** Like `serialize`, without the parameters that have no value. */
export const serializePresent = (parameters: Readonly<Record<string, Value>>): string =>
  serialize(Object.fromEntries(Object.entries(parameters).filter(([, value]) => value !== undefined && value !== null)))

/** Percent-decodes a text. One that can't be decoded, such as "100%", stays as it is. */
export function decodeOrKeep(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
