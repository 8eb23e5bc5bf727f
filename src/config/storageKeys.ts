/** Toggles for developers and testers. Each name is both the storage key and the domain store's member. */
export const CONFIG_FIELDS = {
  DISABLE_GEOCOMPLY: 'disableGeocomply',
  DEBUG: 'debug',
  CASINO_ENABLED: 'casinoEnabled',
  ALLOW_DEV_ANALYTICS: 'allowDevAnalytics',
} as const

export type ConfigField = (typeof CONFIG_FIELDS)[keyof typeof CONFIG_FIELDS]

/** Keys shared by several features. */
export const LOCAL_STORAGE_KEYS = {
  PREVIOUS_APP_STATE: 'PREVIOUS_APP_STATE',
  /** Epoch milliseconds. */
  LAST_ACTIVE: 'LAST_ACTIVE',
  /** The key really is "false": existing installs store their answer under it. */
  FIT_TO_PLAY_ACCEPTED: 'false',
} as const
