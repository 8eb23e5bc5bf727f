import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { StyleSheet, View } from 'react-native'
import { appUpdateStore } from '@/app/updates/appUpdateStore'
import { appStore } from '@/base/appStore'
import { Globals } from '@/base/Globals'
import { DrawerMenu } from '@/navigation/drawer/DrawerMenu'
import { addBackKeyHandler } from '@/platform/input/backKey'
import { keepFocus } from '@/platform/input/keyboardFocus'
import { ErrorBoundary } from '@/ui/feedback/ErrorBoundary'

const width = 225

/** The side menu. It sits below the app header, whose button closes it. */
export const Drawer = observer(function Drawer() {
  return appStore.isDrawerOpen ? <OpenDrawer /> : null
})

const close = () => appStore.toggleDrawer(false)

function OpenDrawer() {
  useEffect(
    () =>
      addBackKeyHandler(() => {
        close()
        return true
      }),
    [],
  )
  useEffect(keepFocus, [])
  return (
    <View style={StyleSheet.absoluteFill}>
      {/* Not a control: the header and the menu have the close buttons. */}
      <View
        onStartShouldSetResponder={() => true}
        onResponderRelease={close}
        style={[StyleSheet.absoluteFill, styles.shade]}
      />
      <View style={[styles.panel, Globals.Features('header.drawerMenuRight') ? styles.right : styles.left]}>
        <ErrorBoundary>
          <DrawerMenu patchVersion={appUpdateStore.currentPatchVersion} />
        </ErrorBoundary>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  shade: { backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  panel: { position: 'absolute', top: 0, bottom: 0, width },
  left: { left: 0 },
  right: { right: 0 },
})
