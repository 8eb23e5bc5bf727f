import { is } from './checks'

/**
 * Makes null members missing ones: readers give those a default, which a null would get past. Lists keep their length.
 * Not for the feeds, where a null takes a value away.
 */
export function dropNulls<T>(value: T): T {
  if (Array.isArray(value)) value.forEach(dropNulls)
  else if (is.record(value))
    for (const name in value)
      if (value[name] === null) delete value[name]
      else dropNulls(value[name])
  return value
}
