// Adds to app.json what depends on the build's settings, and refuses wrong ones. Every build reads it, on a phone's tool
// chain too.
const { existsSync } = require('node:fs')
const { join } = require('node:path')

const example = 'sportsbook.velmora.example'
const host = process.env.EXPO_PUBLIC_PROD_WEB_HOST ?? example

const isHost = (text) => URL.canParse(`https://${text}`) && new URL(`https://${text}`).host === text
/** `EXPO_PUBLIC_CHECKOUT_SCRIPT_HOSTS` names several. */
const areHosts = (text) => text.split(',').every((each) => isHost(each.trim()))
/** Each other one may be empty, which turns off what it is for. */
const needsHost = (name) => /^EXPO_PUBLIC_(PROD|PROD_WEB|DEV7_WEB|HIDDEN|DEV10_WEB|WHITE_LABEL)_HOST$/.test(name)

// An app with a URL in place of a host would be built without a complaint, but never start or take a card.
for (const [name, value] of Object.entries(process.env))
  if (/^EXPO_PUBLIC_(\w+_HOSTS?|SANDBOX)$/.test(name) && !areHosts(value) && (value || needsHost(name)))
    throw new Error(`${name} must be a host like ${example}, not "${value}"`)

/** Only what the app has pages for: a link to reset a password, or to a document, has to reach the browser. */
const pages = [
  '/home',
  '/live',
  '/sport',
  '/event',
  '/casino',
  '/promotions',
  '/social',
  '/user/',
  '/mybets',
  '/myaccount',
  '/account/overview',
  '/deposit',
  '/claim',
  '/safergambling',
  '/marketingpreferences',
  '/login',
  '/register',
]

const googleServicesFile = './google-services.json'

module.exports = ({ config }) => ({
  ...config,
  // iOS takes the paths from the site's apple-app-site-association file.
  ios: { ...config.ios, associatedDomains: [`applinks:${host}`] },
  android: {
    ...config.android,
    // The operator's, without which no push message comes.
    ...(existsSync(join(__dirname, googleServicesFile)) && { googleServicesFile }),
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: [
          // The home page. As a prefix, it would claim all.
          { path: '/en-us/' },
          ...['', '/en-us'].flatMap((language) => pages.map((page) => ({ pathPrefix: language + page }))),
        ].map((path) => ({ scheme: 'https', host, ...path })),
      },
    ],
  },
})
