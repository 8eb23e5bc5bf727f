import type { ImageSourcePropType } from 'react-native'

/** One environment: a backend with its web site. */
export interface DomainEntry {
  /** "PROD" marks production; features may hold a value for each name. */
  name: string
  /** Host of the sportsbook API, without a scheme. Every endpoint is built from it. */
  domain: string
  /** Host of the website; defaults to `domain`. */
  webDomain?: string
  casinoRegion?: string
  /** Code of the jurisdiction that this environment serves. */
  location?: string
}

/** A jurisdiction (a US state) that the brand serves, identified everywhere by its code. */
export interface JurisdictionRecord {
  code: string
  name: string
  country: string
}

export interface AllowedCountries {
  codes: string[]
  /** Code of the jurisdiction for customers of any other country. */
  fallback: string
}

interface PhoneSupport {
  tel_1: string
  tel_2: string
  sms_1: string
}

export interface BrandConfig {
  /** Part of patch archive names and of the keychain's service name. */
  name: string
  /** Shown to customers. */
  fullname: string
  domains: DomainEntry[]
  email_support: string
  phone_support: PhoneSupport
  project_app_id: number
  locations?: JurisdictionRecord[]
  allowedCountries?: AllowedCountries
  defaultLocation?: string
  bucketName?: string
}

/** Flags, strings, numbers, lists and records, read by dotted path. */
export type FeatureTree = Readonly<Record<string, unknown>>

/** A colour, size, layout keyword or font name. An explicit `undefined` clears a lower layer's value. */
export type TokenValue = string | number | undefined

export type Images = Record<string, ImageSourcePropType>

/** The brand's theme as plain data. The UI kit merges it over the base theme. */
export interface BrandStyles {
  color: Record<string, string>
  componentThemes: Record<string, TokenValue>
  controlColors: Record<string, string>
  buttonBorders: Record<string, number>
  fontSizes: Record<string, number>
  logoSize: Record<string, number>
  images: Images
  icons?: Images
  withdrawalLogos: Images
  depositLogos: Images
  skinTitle: string
}

type VariableValue = string | number | boolean | undefined | { [entry: string]: VariableValue }

/** Sizes and alignments by component name. An entry set to `undefined` clears the component's own. */
export type StyleVariables = Record<string, { [entry: string]: VariableValue }>

export type TranslationTable = Readonly<Record<string, string>>

/** A table or its loaders. With several parts, the app boots with the first; lazy screens wait for the rest. */
type TranslationSource = TranslationTable | readonly (() => Promise<TranslationTable>)[]

/** By the key of the translation set ("enUs"). */
export type Translations = Record<string, TranslationSource>

/** The brand layer, passed to the core root at start. The `location…` maps hold layers by jurisdiction code. */
export interface SkinProps {
  config: BrandConfig
  features: FeatureTree
  styles: BrandStyles
  variables: StyleVariables
  translations: Translations
  locationFeatures?: Record<string, FeatureTree>
  locationVariables?: Record<string, StyleVariables>
  locationTranslations?: Record<string, Translations>
  locationStyles?: Record<string, Partial<BrandStyles>>
  iosCasinoList?: Record<string, unknown>
}
