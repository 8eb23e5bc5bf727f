import { useEffect } from 'react'
import { useWindowDimensions } from 'react-native'
import { columnOf } from '@/platform/column'
import { lazyView } from '@/ui/lazy/lazyView'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedView } from '@/ui/theme/themed'
import type { WalletMenuProps } from './WalletMenuPM'

const WalletMenu = lazyView(async () => (await import('./WalletMenu')).WalletMenu, { loading: null })

/** The wallet menu, hanging below a header. */
export function WalletPopover({ isOpen, ...menu }: WalletMenuProps & { isOpen: boolean }) {
  useEffect(() => void WalletMenu.preload(), [])
  return (
    <ModalLayer visible={isOpen} backdrop="shade" onRequestClose={menu.closeMenu}>
      <Popover {...menu} />
    </ModalLayer>
  )
}

function Popover(menu: WalletMenuProps) {
  const { width } = useWindowDimensions()
  const marginTop = useModalInsets().top + desiredSkinTheme.headerHeight
  return (
    <ThemedView style={[styles.popover, { marginTop, width: columnOf(width) - 15 }]}>
      <WalletMenu {...menu} />
    </ThemedView>
  )
}

const styles = createStyle({
  popover: { alignSelf: 'center', borderRadius: 6, overflow: 'hidden', backgroundColor: '@dark1' },
})
