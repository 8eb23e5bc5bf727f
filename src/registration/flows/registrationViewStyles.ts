import { createStyle } from '@/ui/theme/resolveStyle'

export const registrationViewStyles = createStyle({
  screen: { flex: 1, backgroundColor: '@stackNavigatorBackgroundRegistration' },
  form: { padding: 16, paddingBottom: 0 },
  header: {
    flexShrink: 1,
    lineHeight: 30,
    textAlign: '@registerViewFormHeaderTextAlign',
    color: '@registerViewFormHeader',
  },
  heading: { marginBottom: 16 },
  text: { marginBottom: 16, fontSize: 14, lineHeight: 20, color: '@light2' },
  informative: { color: '@up' },
  error: { color: '@down' },
  buttonBar: { paddingHorizontal: 16, paddingTop: 12, gap: 8, borderTopWidth: 1, borderColor: '@dark3' },
})
