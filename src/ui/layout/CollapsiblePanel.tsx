import { use, useEffect, useRef } from 'react'
import { StyleSheet, View, type HostInstance } from 'react-native'
import { presenter } from '@/ui/binding/presenter'
import { Touchable } from '@/ui/controls/Touchable'
import { CollapsiblePanelModel } from './CollapsiblePanelModel'
import { RevealContext } from './PageScrollView'

const styles = StyleSheet.create({ panel: { overflow: 'hidden' } })

/** A header that expands and collapses its body. */
export const CollapsiblePanel = presenter(
  CollapsiblePanelModel,
  function CollapsiblePanel({ pm, renderHeader, renderBody }) {
    const { isActive } = pm
    const panel = useRef<HostInstance>(null)
    const wasActive = useRef(isActive)
    const reveal = use(RevealContext)
    useEffect(() => {
      // At the bottom of the screen it would seem that nothing has happened.
      if (isActive && !wasActive.current) reveal(panel.current)
      wasActive.current = isActive
    }, [isActive, reveal])
    return (
      <View ref={panel} style={styles.panel}>
        <Touchable accessibilityState={{ expanded: isActive }} aria-expanded={isActive} onPress={pm.onClick}>
          {renderHeader(isActive)}
        </Touchable>
        {isActive && renderBody()}
      </View>
    )
  },
)
