import { brandConfig } from '@/brand/config'
import { brandFeatures } from '@/brand/features'
import { brandTheme } from '@/brand/theme'
import { translations } from '@/brand/translations/translations'
import { brandVariables } from '@/brand/variables'
import type { SkinProps } from '@/config/brandTypes'
import { skinRegistry } from '@/config/skinRegistry'

/** The production brand. Every test starts with it. */
export const brandSkin: SkinProps = {
  config: brandConfig,
  features: brandFeatures,
  styles: brandTheme,
  variables: brandVariables,
  translations,
}
skinRegistry.init(brandSkin, '')
