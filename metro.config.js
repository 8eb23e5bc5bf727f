const { createHash } = require('node:crypto')
const { join } = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)

// Build settings are inlined while a file is transformed, so another set of them needs another cache.
const settings = Object.entries(process.env)
  .filter(([name]) => name.startsWith('EXPO_PUBLIC_'))
  .sort()
config.cacheVersion = createHash('sha1').update(JSON.stringify(settings)).digest('hex')

const own = (folder) => new RegExp(`^${join(__dirname, folder).replace(/[.\\\\/]/g, '\\$&')}[\\\\/].*`)
config.resolver.blockList = [own('dist'), own('.cache')]

config.resolver.resolveRequest = (context, name, platform) => {
  // Only development checks styles, but the checker and its CSS parser would still be in the web's first load.
  const isChecker = name === './validate' && /react-native-web.dist.exports.StyleSheet/.test(context.originModulePath)
  if (isChecker && !context.dev) return { type: 'empty' }
  // The list asks for a copy of this hook that older versions of React lack.
  return context.resolveRequest(context, name === 'use-sync-external-store/shim' ? 'react' : name, platform)
}

module.exports = config
