const { globSync } = require('node:fs')
const { createRequire } = require('node:module')
const { join } = require('node:path')

// The copy that Jest itself uses; the preset brings an older one.
const { createScriptTransformer } = createRequire(require.resolve('jest-runtime'))('@jest/transform')

const notForPhones = /\/test\/|\.(test|bench|d|web)\.tsx?$/
/** What Jest passes for a CommonJS module. It is part of the cache key. */
const options = {
  supportsDynamicImport: false,
  supportsExportNamespaceFrom: false,
  supportsStaticESM: false,
  supportsTopLevelAwait: false,
}
const compiledProjects = new Set()

/**
 * Jest compiles a module when it is first required, and blocks the thread meanwhile. With an empty cache that takes long
 * enough for a running app's requests to time out, so each worker fills the cache beforehand.
 */
module.exports = async function compileApp(project) {
  if (compiledProjects.has(project.id)) return
  compiledProjects.add(project.id)
  const transformer = await createScriptTransformer(project)
  const files = globSync(join(project.rootDir, 'src/**/*.{ts,tsx}')).filter((file) => !notForPhones.test(file))
  // The workers share the cache, so each starts somewhere else.
  const start = Math.floor(((Number(process.env.JEST_WORKER_ID) * 0.618) % 1) * files.length)
  for (const file of [...files.slice(start), ...files.slice(0, start)]) transformer.transform(file, options)
}
