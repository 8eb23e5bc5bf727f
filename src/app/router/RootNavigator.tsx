import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState, type ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { Drawer } from '@/app/shell/Drawer'
import { StreamNotice } from '@/app/shell/StreamNotice'
import { appStore, type Visit } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { pageOf } from '@/base/routeTable'
import { AppHeader } from '@/navigation/header/AppHeader'
import { PageSkeleton } from '@/ui/feedback/PageSkeleton'
import { outOfReach } from '@/ui/layout/outOfReach'
import { openFirstPage } from './openFirstPage'
import { PageBar } from './PageBar'
import { PageStack } from './PageStack'
import type { MountedPage, PageStackHandle } from './pageStackProps'
import { mountKey } from './routes'

/** The stack holds only names and keys; the pages' content comes from the app store. */
const mountedPages = (visits: Visit[]): MountedPage[] =>
  visits.map((visit) => ({ name: pageOf(visit.routeName), key: mountKey(visit) }))

/** The app header and, below it, the pages with their bar and the drawer. */
export const RootNavigator = observer(function RootNavigator() {
  const stack = useRef<PageStackHandle>(null)
  const [isOpen, setIsOpen] = useState(false)

  useLayoutEffect(() => {
    appStore.navRef.current = { show: (visits) => stack.current?.show(mountedPages(visits)) }
    void openFirstPage(() => setIsOpen(true))
    return () => {
      appStore.navRef.current = null
    }
  }, [])

  return (
    <View style={styles.fill}>
      <AppHeader />
      <View style={styles.fill}>
        <BeneathDrawer>
          <PageBar />
          <View style={styles.fill}>
            {isOpen ? (
              <PageStack ref={stack} initialPages={mountedPages(appStore.pages)} onSwipedBack={followSwipe} />
            ) : (
              <PageSkeleton />
            )}
            <StreamNotice />
          </View>
        </BeneathDrawer>
        <Drawer side={Globals.Features('header.drawerMenuRight') ? 'right' : 'left'} />
      </View>
    </View>
  )
})

/** Its own observer: the pages don't render again. */
const BeneathDrawer = observer(function BeneathDrawer({ children }: { children: ReactNode }) {
  return (
    <View {...(appStore.isDrawerOpen && outOfReach)} style={styles.fill}>
      {children}
    </View>
  )
})

/** A swipe back is a navigation that the app store does not know about yet. */
function followSwipe(shownKey: string): void {
  if (shownKey && shownKey !== mountKey(appStore.visit)) appStore.goBack()
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
