/** Forms hold and send the English `value`; the `key` only links one list to the next. */
export interface ListEntry {
  key: string
  value: string
}

export const OCCUPATIONS: readonly ListEntry[] = [
  { key: 'employed', value: 'Employed or self-employed' },
  { key: 'homemaker', value: 'Homemaker' },
  { key: 'retired', value: 'Retired' },
  { key: 'student', value: 'Student' },
  { key: 'unemployed', value: 'Unemployed' },
]

// The server knows the keys with their typos.
export const INDUSTRIES: readonly ListEntry[] = [
  { key: 'arts_culture_entertainment_media', value: 'Arts, Culture, Entertainment & Media' },
  { key: 'travel_recreation_leisure_sports', value: 'Travel, Recreation, Leisure & Sports' },
  { key: 'food_hospitality_events', value: 'Food, Hospitality & Events' },
  { key: 'healthcare_sciences_medicine', value: 'Healthcare, Sciences & Medicine' },
  { key: 'transport_logistics_warehousing_distribution', value: 'Transport, Logistics, Warehousing & Distribution' },
  { key: 'business_finance_administration', value: 'Business, finance & Administration' },
  { key: 'sales_retail_services', value: 'Sales, Retail & Services' },
  { key: 'education_community_government_legal_services', value: 'Education, Community, Government & Legal services' },
  { key: 'construction_trades_maintanence_repair', value: 'Construction, Trades, Maintenance & Repair' },
  { key: 'manufacturing', value: 'Manufacturing' },
  { key: 'information_technology', value: 'Information Technology' },
  { key: 'energy_enviroment_agriculture_animal', value: 'Energy, Environment, Agriculture & Animal' },
]

export const keyOf = (list: readonly ListEntry[], value: unknown): string | undefined =>
  list.find((entry) => entry.value === value)?.key

export const isEmployed = (occupation: unknown): boolean => keyOf(OCCUPATIONS, occupation) === 'employed'

export const selectionItems = (list: readonly ListEntry[]) => list.map(({ value }) => ({ label: value, value }))
