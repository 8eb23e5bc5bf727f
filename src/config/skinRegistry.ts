import type { BrandConfig, BrandStyles, FeatureTree, SkinProps, StyleVariables, Translations } from './brandTypes'
import { mergeLayers, type Layer } from './mergeLayers'

/** Most jurisdictions change nothing, and a merge would copy hundreds of tokens at each start. */
const withLayer = <T extends object>(brand: T, layer: Layer<T> | undefined): T =>
  layer ? mergeLayers<T>(brand as Layer<T>, layer) : brand

/** The brand layer with the current jurisdiction's layers applied. Filled once, then read-only. */
class SkinRegistry {
  private layers: SkinProps | undefined
  /** The current jurisdiction's features, which override the brand's. */
  locationFeatures: FeatureTree | undefined

  init(skin: SkinProps, location: string): void {
    this.locationFeatures = skin.locationFeatures?.[location]
    this.layers = {
      ...skin,
      variables: withLayer<StyleVariables>(skin.variables, skin.locationVariables?.[location]),
      styles: withLayer<BrandStyles>(skin.styles, skin.locationStyles?.[location]),
      translations: skin.locationTranslations?.[location] ?? skin.translations,
    }
  }

  get skinConfig(): BrandConfig {
    return this.filled.config
  }

  get skinFeatures(): FeatureTree {
    return this.filled.features
  }

  get skinVariables(): StyleVariables {
    return this.filled.variables
  }

  get skinStyles(): BrandStyles {
    return this.filled.styles
  }

  get translations(): Translations {
    return this.filled.translations
  }

  get iosCasinoList(): Record<string, unknown> {
    return this.filled.iosCasinoList ?? {}
  }

  /** Whether a component theme of this name exists. */
  hasStyle(name: string): boolean {
    return Object.hasOwn(this.skinStyles.componentThemes, name)
  }

  /** Throws when read too early, as the reader would cache a tree without the brand for the life of the process. */
  private get filled(): SkinProps {
    if (!this.layers) throw new Error('The brand layer is read before the jurisdiction is known (skinRegistry.init)')
    return this.layers
  }
}

export const skinRegistry = new SkinRegistry()
