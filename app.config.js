// Adds to app.json what depends on a build setting: the links of the operator's web site that open the app.
const host = process.env.EXPO_PUBLIC_PROD_WEB_HOST ?? 'sportsbook.velmora.example'

/** Only what the app has pages for: a link to reset a password has to reach the browser. */
const pathPrefixes = [
  '/en-us/',
  '/home',
  '/sport',
  '/event',
  '/casino',
  '/promotions',
  '/social',
  '/user/',
  '/mybets',
  '/myaccount',
  '/account/',
  '/deposit',
  '/safergambling',
  '/marketingpreferences',
  '/login',
  '/register',
]

module.exports = ({ config }) => ({
  ...config,
  // iOS takes the paths from the site's apple-app-site-association file.
  ios: { ...config.ios, associatedDomains: [`applinks:${host}`] },
  android: {
    ...config.android,
    intentFilters: [
      {
        action: 'VIEW',
        autoVerify: true,
        category: ['BROWSABLE', 'DEFAULT'],
        data: pathPrefixes.map((pathPrefix) => ({ scheme: 'https', host, pathPrefix })),
      },
    ],
  },
})
