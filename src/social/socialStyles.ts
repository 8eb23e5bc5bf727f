import { createStyle } from '@/ui/theme/resolveStyle'

/** The type scale and rows that all social views share. */
export const socialStyles = createStyle({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  grow: { flex: 1 },
  bold: { fontSize: 14, lineHeight: 20, fontWeight: '700' },
  text: { fontSize: 14, lineHeight: 20 },
  detail: { fontSize: 12, lineHeight: 16, color: '@light2' },
  link: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: '@goldText' },
  notice: { padding: 16, fontSize: 14, lineHeight: 20, textAlign: 'center', color: '@light2' },
  icon: { width: 20, height: 20, tintColor: '@goldText' },
  iconButton: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
})
