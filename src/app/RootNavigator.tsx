import type { NavigationContainerRef, ParamListBase } from '@react-navigation/native'
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { appStore, type Visit } from '../base/appStore'
import { Globals } from '../base/Globals'
import { AppHeader } from '../navigation/AppHeader'
import { Drawer } from './Drawer'
import { openFirstPage } from './openFirstPage'
import { Page } from './Page'
import { PageBar } from './PageBar'
import { PageSkeleton } from './PageSkeleton'
import { pageOptions, PageStack } from './PageStack'
import { groupOf, mountKey, pageOf, pages, type PageName } from './routes'

const names = Object.keys(pages) as PageName[]

/** The stack holds the pages by name and key alone. What they show comes from the app store. */
function stackOf(visits: Visit[]) {
  const routes = visits.flatMap((visit) => {
    const name = pageOf(visit.routeName)
    return name ? [{ name, key: mountKey(visit) }] : []
  })
  return { index: routes.length - 1, routes }
}

/** The app header, and below it every page of the app with its bar and the drawer. */
export const RootNavigator = observer(function RootNavigator() {
  const container = useRef<NavigationContainerRef<ParamListBase>>(null)
  const [isOpen, setIsOpen] = useState(false)

  useLayoutEffect(() => {
    appStore.navRef.current = {
      has: (routeName) => pageOf(routeName) !== undefined,
      show: (visits) => container.current?.resetRoot(stackOf(visits)),
    }
    void openFirstPage(() => setIsOpen(true))
    return () => {
      appStore.navRef.current = null
    }
  }, [])

  return (
    <View style={styles.fill}>
      <AppHeader />
      <View style={styles.fill}>
        <PageBar />
        <View style={styles.fill}>
          {isOpen ? (
            <PageStack.Container ref={container} initialState={stackOf(appStore.pages)} onStateChange={followSwipe}>
              <PageStack.Navigator>
                {names.map((name) => (
                  <PageStack.Screen
                    key={name}
                    name={name}
                    component={Page}
                    options={pageOptions(groupOf(name).backSwipe !== false)}
                  />
                ))}
              </PageStack.Navigator>
            </PageStack.Container>
          ) : (
            <PageSkeleton />
          )}
        </View>
        <Drawer side={Globals.Features('header.drawerMenuRight') ? 'right' : 'left'} />
      </View>
    </View>
  )
})

/** A page wiped away by hand is a step back that the app store has not heard of yet. */
function followSwipe(state?: { routes: { key: string }[] }): void {
  const shown = state?.routes.at(-1)?.key
  if (shown && shown !== mountKey(appStore.visit)) appStore.goBack()
}

const styles = StyleSheet.create({ fill: { flex: 1 } })
