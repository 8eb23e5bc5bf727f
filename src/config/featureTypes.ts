import type { brandFeatures } from '@/brand/features'
import type { coreDefaultFeatures } from './coreDefaultFeatures'
import type { DeclaredFeatures } from './declaredFeatures'
import type { usDefaultFeatures } from './usDefaultFeatures'

type Branch = Record<string, unknown>

/** `mergeLayers` for types. An empty list says nothing about its items, so the type beneath it stays. */
type Merge<Under, Over> = [Under, Over] extends [Branch, Branch]
  ? {
      [Name in keyof Under | keyof Over]: Name extends keyof Over
        ? Name extends keyof Under
          ? Merge<Under[Name], Over[Name]>
          : Over[Name]
        : Under[Name & keyof Under]
    }
  : [Under, Over] extends [unknown[], never[]]
    ? Under
    : Over

/** Every branch and leaf of a tree, as a union of `[path, type]`. */
type Entries<Tree, Prefix extends string = ''> = {
  [Name in keyof Tree & string]:
    | [`${Prefix}${Name}`, Tree[Name]]
    | (Tree[Name] extends Branch ? Entries<Tree[Name], `${Prefix}${Name}.`> : never)
}[keyof Tree & string]

type Layers = Merge<Merge<typeof coreDefaultFeatures, typeof usDefaultFeatures>, typeof brandFeatures>
type LayerFeatures = { [Entry in Entries<Layers> as Entry[0]]: Entry[1] }

/** A dotted path that a layer sets or `DeclaredFeatures` lists. */
export type FeaturePath = keyof LayerFeatures | keyof DeclaredFeatures

/** A path that no layer sets may be missing at run time. */
export type FeatureValue<Path extends FeaturePath> = Path extends keyof DeclaredFeatures
  ? DeclaredFeatures[Path] | (Path extends keyof LayerFeatures ? never : undefined)
  : LayerFeatures[Path & keyof LayerFeatures]
