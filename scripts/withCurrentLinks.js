// Android's activity keeps the intent it was first started with, and React Native asks it for the link that started the
// app. When the system recreates the app, that is an old link, and a new one comes before any script listens.
const { CodeGenerator, withMainActivity } = require('expo/config-plugins')

const parts = [
  {
    tag: 'links-import',
    anchor: /^import android\.os\.Build$/m,
    comment: '//',
    newSrc: 'import android.content.Intent',
  },
  {
    tag: 'links-forget-old',
    anchor: /super\.onCreate\(null\)/,
    comment: '    //',
    newSrc: `    val isFromHistory = intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0
    if (savedInstanceState != null || isFromHistory) intent = Intent()`,
  },
  {
    tag: 'links-keep-new',
    anchor: /^ {2}override fun onCreate\(/m,
    comment: '  //',
    newSrc: `  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }
`,
  },
]

module.exports = (config) =>
  withMainActivity(config, ({ modResults, ...rest }) => {
    let { contents } = modResults
    for (const part of parts) contents = CodeGenerator.mergeContents({ ...part, src: contents, offset: 0 }).contents
    return { ...rest, modResults: { ...modResults, contents } }
  })
