/** Tests run as CommonJS, where `import()` has to be a promise of `require`. */
const importByRequire = ({ template }) => {
  const load = template.expression('Promise.resolve().then(() => require(PATH))')
  return {
    visitor: { Import: ({ parentPath }) => void parentPath.replaceWith(load({ PATH: parentPath.node.arguments[0] })) },
  }
}

module.exports = (api) => {
  api.cache(true)
  return { presets: ['babel-preset-expo'], env: { test: { plugins: [importByRequire] } } }
}
