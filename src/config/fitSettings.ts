import { isRecord, mergeLayers } from './mergeLayers'

type Tree = Record<string, unknown>

const logos = [{ img: '' }]
const links = [{ text: '', route: '' }]
const texts = { '*': '' }
const lists = { '*': [] }

/** Examples for the settings whose default does not show their type; "*" is any name. Any other list holds texts. */
const examples = {
  abbreviations: texts,
  account: { helpCenterUrl: '', secretKey: '', withdrawal: { closedLoop: texts } },
  betslip: { mainTabs: [] },
  bottomMenu: { casinoLinks: [] },
  casino: { ogsDomains: texts, pragmaticLive: { '*': texts } },
  customerEmail: '',
  customerName: '',
  defaultAvatarImageName: [{}],
  drawerMenu: { additionalProductItems: [] },
  events: { defaultTab: '' },
  fixTimeZone: '',
  footer: {
    additionalText: '',
    additionalText2: '',
    additionalTextRef: '',
    igamingLogo: logos,
    images: texts,
    logos,
    partners: logos,
    payments: logos,
    social: [{ name: '', url: '' }],
    links: { customLinks: links, miniMainLinks: links },
  },
  images: { footer: '' },
  livechat: { livechatinc: { color: '' }, zendesk: { url: '' } },
  registration: {
    existingUserText: { displayedLink: '' },
    areaCodeValidator: [0],
    maxStep: 0,
    phoneNumberOfDigits: 0,
    postalCodeStatesRules: lists,
    countryList: [{ name: '', code2: '' }],
  },
  responsibleGaming: { connexLink: '', extraLogo: '' },
  routing: { gradient: lists },
  sendbird: { dateFormat: '' },
  sportMenu: { icons: { custom: { '*': { icon: '', width: 0 } } } },
  timeZoneOverride: texts,
  videos: texts,
}

/** Parts of the frame that the server can take away as a whole. */
const switches = new Set(['bottomMenu', 'footer.images', 'header.secondHeader', 'responsibleGaming'])

/** An entry of a list needs the example's members, apart from flags. */
function isLike(value: unknown, example: unknown): boolean {
  if (!isRecord(example)) return typeof value === typeof example || typeof example === 'boolean'
  return isRecord(value) && Object.keys(example).every((name) => isLike(value[name], example[name]))
}

function fit(value: unknown, example: unknown, path = ''): unknown {
  if (value === false && switches.has(path)) return value
  const isUnknown = example === undefined
  if (Array.isArray(value)) {
    const isList = isUnknown || Array.isArray(example)
    return isList && value.every((entry) => isLike(entry, (example as unknown[])?.[0] ?? '')) ? value : undefined
  }
  if (isRecord(value)) {
    if (!isUnknown && !isRecord(example)) return undefined
    const members = Object.entries(value)
      .map(([name, member]) => [name, fit(member, example?.[name] ?? example?.['*'], path ? `${path}.${name}` : name)])
      .filter(([, member]) => member !== undefined)
    return members.length ? Object.fromEntries(members) : undefined
  }
  // A text of digits has been read as a number.
  if (typeof example === 'string' || example instanceof RegExp) return value === false ? '' : String(value)
  // Some settings are false or a value.
  if (typeof example === 'boolean') return value || false
  // Most settings without a default are flags, and a view would draw the 0 of `flag && <View />`.
  if (isUnknown) return value === 0 ? false : value
  return typeof example === 'number' && Number.isFinite(value) ? value : undefined
}

/** The server's settings without those of another type than their default, which then stays in force. */
export const fitSettings = (settings: Tree, defaults: object): Tree =>
  (fit(settings, mergeLayers<Tree>(defaults as Tree, examples)) as Tree | undefined) ?? {}
