const { join } = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')

const root = join(__dirname, '..')

/** A small app of its own that uses the packages and the wire format of the product. */
module.exports = (folder) => {
  const config = getDefaultConfig(folder)
  config.watchFolders = [root]
  config.resolver.nodeModulesPaths = [join(root, 'node_modules')]
  return config
}
