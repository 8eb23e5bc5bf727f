import { Globals } from '@/base/Globals'
import { enUs } from '@/brand/translations/enUs'
import { options } from '@/core/options'
import { startCore } from '@/core/test/fakeBackend'

const table: Record<string, string> = enUs

/** Starts the core on the fake backend, with the English texts and their placeholders filled in. */
export async function startSlip(): Promise<void> {
  await startCore()
  Globals.install({
    codes: { segment: '', locale: 'en-us', channelCode: '', channelId: 6 },
    texts: (key, params = {}) =>
      table[key]?.replaceAll(/\{(\w+)\}/g, (all, name: string) => String(params[name] ?? all)),
    language: 'en-us',
    oddsType: 'MONEYLINE',
  })
  options.translate = (key, params) => Globals.translate(key, '', params)
}
