import { Globals } from '@/base/Globals'
import { enUs } from '@/brand/translations/enUs'

/** For tests that find controls by their English names. Placeholders are not filled in. */
export function installTexts(): void {
  const codes = { segment: '', locale: 'en-us', channelCode: '', channelId: 6 }
  const table: Record<string, string> = enUs
  Globals.install({ codes, texts: (key) => table[key], language: 'en-us', oddsType: 'MONEYLINE' })
}
