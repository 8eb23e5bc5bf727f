import { Variables } from '@/ui/theme/Variables'

/** An unset radius keeps that of the other fields. */
export function dateFrameStyle(): { borderRadius: number } | undefined {
  const { borderRadius } = Variables.FormDatePicker
  return typeof borderRadius === 'number' ? { borderRadius } : undefined
}
