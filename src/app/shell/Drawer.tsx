/*
 * Shows the side menu while `appStore.isDrawerOpen` is true. The open drawer is a component of its
 * own, so its effects start on opening and are cleaned up when the flag turns false and it
 * unmounts.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { appStore } from '@/base/appStore'
import { addBackKeyHandler } from '@/platform/input/backKey'
import { keepFocus } from '@/platform/input/keyboardFocus'
import { ErrorBoundary } from '@/ui/feedback/ErrorBoundary'
import { lazyView } from '@/ui/lazy/lazyView'

const width = 225

const DrawerMenu = lazyView(async () => (await import('./AppDrawerMenu')).AppDrawerMenu, { loading: null })

/** The side menu. It sits below the app header, whose button closes it. */
export const Drawer = observer(function Drawer({ side }: { side: 'left' | 'right' }) {
  return appStore.isDrawerOpen ? <OpenDrawer side={side} /> : null
})

const close = () => appStore.toggleDrawer(false)

function OpenDrawer({ side }: { side: 'left' | 'right' }) {
  // What `addBackKeyHandler` returns becomes the effect's cleanup, which ties the handler to the
  // time the drawer is open.
  useEffect(
    () =>
      addBackKeyHandler(() => {
        close()
        return true
      }),
    [],
  )
  useEffect(keepFocus, [])
  // The shade must claim the touch at its start, or it would get no release to close on. The panel
  // comes later and lies above it, so touches on the menu do not reach the shade.
  return (
    <View style={StyleSheet.absoluteFill}>
      {/* Not a control: the header and the menu have the close buttons. */}
      <View
        onStartShouldSetResponder={() => true}
        onResponderRelease={close}
        style={[StyleSheet.absoluteFill, styles.shade]}
      />
      <View style={[styles.panel, { [side]: 0 }]}>
        <ErrorBoundary>
          <DrawerMenu />
        </ErrorBoundary>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  shade: { backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  panel: { position: 'absolute', top: 0, bottom: 0, width },
})
