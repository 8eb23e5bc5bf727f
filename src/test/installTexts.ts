import { Globals } from '@/base/Globals'
import { enUs } from '@/brand/translations/enUs'
import { skinRegistry } from '@/config/skinRegistry'
import { localeStore } from '@/i18n/localeStore'

/** For tests that look for English texts. */
export async function installTexts(): Promise<void> {
  Object.assign(skinRegistry.translations, { enUs })
  await localeStore.init(true)
  const codes = { segment: 'us', locale: 'en-us', channelCode: 'MOBILE', channelId: 6 }
  Globals.install({
    codes,
    texts: (key, params) => localeStore.translate(key, params),
    language: 'en-us',
    oddsType: 'MONEYLINE',
  })
}
