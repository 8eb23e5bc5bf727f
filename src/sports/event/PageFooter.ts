import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { Globals } from '@/base/Globals'
import { slot } from '@/base/hook'

/** Filled by the CMS, which owns the footer and is a higher layer than sports. */
export const footerView = slot((): ReactNode => null)

/** Ends a sports page, for brands that want a footer there. */
export const PageFooter = observer(function PageFooter() {
  return Globals.Features('showFooter') ? footerView() : null
})
