const { join } = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')

const root = join(__dirname, '..')

/** A small standalone app that uses the product's packages and wire format. */
module.exports = (folder) => {
  const config = getDefaultConfig(folder)
  config.watchFolders = [root]
  config.resolver.nodeModulesPaths = [join(root, 'node_modules')]
  return config
}
