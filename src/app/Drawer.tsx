/*
 * Draws a menu panel over a shade while the app store's flag is set, and nothing otherwise. A
 * press on the shade and the back key both end in close, which clears that flag and so unmounts
 * the panel.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'
import { appStore } from '../base/appStore'
import { Globals } from '../base/Globals'
import { takeBackKey } from '../platform/backKey'
import { lazyView } from '../ui/lazyView'

const width = 225

const DrawerMenu = lazyView(async () => (await import('../navigation/drawer/DrawerMenu')).DrawerMenu)

/** The side menu. It stands below the app header, whose button closes it again. */
export const Drawer = observer(function Drawer({ side }: { side: 'left' | 'right' }) {
  return appStore.isDrawerOpen ? <OpenDrawer side={side} /> : null
})

const close = () => appStore.toggleDrawer(false)

function OpenDrawer({ side }: { side: 'left' | 'right' }) {
  // The effect lives in a component of its own so that the back key is taken only while the drawer
  // is open. What takeBackKey returns becomes the effect's cleanup on unmount.
  useEffect(
    () =>
      takeBackKey(() => {
        close()
        return true
      }),
    [],
  )
  return (
    <View style={StyleSheet.absoluteFill}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={Globals.translate('page.close_menu')}
        style={[StyleSheet.absoluteFill, styles.shade]}
        onPress={close}
      />
      <View style={[styles.panel, { [side]: 0 }]}>
        <DrawerMenu />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  shade: { backgroundColor: 'rgba(0, 0, 0, 0.6)' },
  panel: { position: 'absolute', top: 0, bottom: 0, width },
})
