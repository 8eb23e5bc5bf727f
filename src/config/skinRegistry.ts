import type { BrandConfig, BrandStyles, FeatureTree, SkinProps, StyleVariables, Translations } from './brandTypes'
import { mergeLayers } from './mergeLayers'

/** The brand layer with the layers of the current jurisdiction applied. Filled once, then only read. */
class SkinRegistry {
  private skin: SkinProps | undefined
  private location = ''
  private variables: StyleVariables = {}
  private styles: BrandStyles | undefined

  init(skin: SkinProps, location: string): void {
    this.skin = skin
    this.location = location
    this.variables = mergeLayers<StyleVariables>(skin.variables, skin.locationVariables?.[location])
    this.styles = mergeLayers<BrandStyles>(skin.styles, skin.locationStyles?.[location])
  }

  get skinConfig(): BrandConfig {
    return this.filled.config
  }

  get skinFeatures(): FeatureTree {
    return this.filled.features
  }

  /** Features of the current jurisdiction. */
  get locationFeatures(): FeatureTree | undefined {
    return this.filled.locationFeatures?.[this.location]
  }

  get skinVariables(): StyleVariables {
    return this.filled && this.variables
  }

  get skinStyles(): BrandStyles {
    return this.styles ?? this.filled.styles
  }

  get translations(): Translations {
    return this.filled.locationTranslations?.[this.location] ?? this.filled.translations
  }

  get iosCasinoList(): Record<string, unknown> {
    return this.filled.iosCasinoList ?? {}
  }

  /** Is there a component theme of this name? */
  hasStyle(name: string): boolean {
    return Object.hasOwn(this.skinStyles.componentThemes, name)
  }

  /** Whoever reads too early would keep a tree without the brand for the life of the process, so it must not pass. */
  private get filled(): SkinProps {
    if (!this.skin) throw new Error('The brand layer is read before the jurisdiction is known (skinRegistry.init)')
    return this.skin
  }
}

export const skinRegistry = new SkinRegistry()
