import names from 'countries-list/minimal/countries.en.min.json'

/** Every country by its English name, with the two-letter code as the value. */
export const nationalities = Object.entries<string>(names)
  .map(([value, label]) => ({ label, value }))
  .sort((a, b) => a.label.localeCompare(b.label))
