import { brandConfig } from '@/brand/config'
import { brandFeatures } from '@/brand/features'
import { brandTheme } from '@/brand/theme'
import { translations } from '@/brand/translations/translations'
import { brandVariables } from '@/brand/variables'
import { CoreRoot } from './CoreRoot'

/** Passes the brand layer to the app that all brands share. */
export function BrandRoot() {
  return (
    <CoreRoot
      config={brandConfig}
      features={brandFeatures}
      styles={brandTheme}
      variables={brandVariables}
      translations={translations}
    />
  )
}
