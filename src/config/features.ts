import type { FeatureTree } from './brandTypes'
import { coreDefaultFeatures } from './coreDefaultFeatures'
import type { FeaturePath, FeatureValue } from './featureTypes'
import { isRecord, isSafeName, mergeLayers } from './mergeLayers'
import { skinRegistry } from './skinRegistry'
import { usDefaultFeatures } from './usDefaultFeatures'

export type { FeatureTree } from './brandTypes'

let built: FeatureTree | undefined

/** All layers except the server's. Built on first call, which must come after the jurisdiction is known. */
export function mergedFeatures(): FeatureTree {
  built ??= mergeLayers<FeatureTree>(
    coreDefaultFeatures,
    usDefaultFeatures,
    skinRegistry.skinFeatures,
    skinRegistry.locationFeatures,
  )
  return built
}

/** All layers with the server's client settings on top, as a new tree. */
export function overrideFeatures(clientSettings: FeatureTree = {}): FeatureTree {
  return mergeLayers<FeatureTree>(mergedFeatures(), clientSettings)
}

/** For what is read before the server answers, or must not be changed by it. Anything else uses `Globals.Features`. */
export function buildFeature<Path extends FeaturePath>(path: Path): FeatureValue<Path> {
  return readFeature(mergedFeatures(), path)
}

export function readFeature<Path extends FeaturePath>(tree: FeatureTree, path: Path): FeatureValue<Path> {
  return readPath(tree, path) as FeatureValue<Path>
}

/** `undefined` when any member on the way is missing. Never throws. */
function readPath(tree: unknown, path: string): unknown {
  let value = tree
  for (const name of path.split('.')) {
    if (typeof value !== 'object' || value === null || !Object.hasOwn(value, name)) return undefined
    value = (value as Record<string, unknown>)[name]
  }
  return value
}

/** Sets a value at a dotted path, creating missing records. Paths come from the server. */
export function setPath(tree: Record<string, unknown>, path: string, value: unknown): void {
  const names = path.split('.')
  const last = names.pop() ?? ''
  if (![...names, last].every(isSafeName)) return
  let record = tree
  for (const name of names) {
    const next = Object.hasOwn(record, name) ? record[name] : undefined
    record = isRecord(next) ? next : (record[name] = {})
  }
  record[last] = value
}
