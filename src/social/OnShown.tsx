import { use, useEffect } from 'react'
import { PageContext } from '@/ui/binding/PageContext'

/** Runs when its row comes near the viewport of a page that is on screen. */
export function OnShown({ run }: { run: () => unknown }) {
  const isShown = use(PageContext)
  useEffect(() => void (isShown && run()), [isShown, run])
  return null
}
