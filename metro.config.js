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

module.exports = config
