import { autorun } from 'mobx'
import { useEffect, useImperativeHandle, useRef, useState } from 'react'
import { StyleSheet, View, type HostInstance, type ViewStyle } from 'react-native'
import { appStore } from '@/base/appStore'
import { takeLostFocus, keepFocus } from '@/platform/input/keyboardFocus.web'
import { siteTitle } from '@/platform/siteTitle.web'
import { Page } from './Page'
import type { MountedPage, PageStackProps } from './pageStackProps'
import { pageTitle } from './pageTitle'

/** A browser has no native stack, so the mounted pages are simply overlaid. */
export function PageStack({ ref, initialPages }: PageStackProps) {
  const [pages, show] = useState(initialPages)
  useImperativeHandle(ref, () => ({ show }), [])
  useEffect(
    () => autorun(() => (document.title = [pageTitle(appStore.visit), siteTitle].filter(Boolean).join(' - '))),
    [],
  )
  const shown = pages.at(-1)
  // A stable order: the browser resets a list's scroll position when its element moves.
  const mounted = pages.toSorted((a, b) => (a.key < b.key ? -1 : 1))
  return mounted.map((page) => <StackedPage key={page.key} page={page} isShown={page === shown} />)
}

function StackedPage({ page, isShown }: { page: MountedPage; isShown: boolean }) {
  const view = useRef<HostInstance>(null)
  const takeFocus = useRef(() => takeLostFocus(view.current))
  useEffect(() => {
    if (!isShown) return undefined
    takeFocus.current()
    return () => void (takeFocus.current = keepFocus())
  }, [isShown])
  return (
    <View ref={view} aria-hidden={!isShown} style={[StyleSheet.absoluteFill, isShown ? styles.shown : styles.hidden]}>
      <Page route={page} />
    </View>
  )
}

/** Keeps its size, so that lists keep their state, while the browser paints none of it. */
const hidden = { visibility: 'hidden', contentVisibility: 'hidden' } as ViewStyle

const styles = StyleSheet.create({ shown: { zIndex: 1 }, hidden })
