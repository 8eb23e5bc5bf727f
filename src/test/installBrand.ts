import { brandConfig } from '../brand/config'
import { brandFeatures } from '../brand/features'
import { skinRegistry } from '../config/skinRegistry'

// Tests read the features that customers have. Looks and texts come in where a test needs them.
skinRegistry.init(
  {
    config: brandConfig,
    features: brandFeatures,
    styles: {
      color: {},
      componentThemes: {},
      controlColors: {},
      buttonBorders: {},
      fontSizes: {},
      logoSize: {},
      images: {},
      withdrawalLogos: {},
      depositLogos: {},
      skinTitle: '',
    },
    variables: {},
    translations: {},
  },
  '',
)
