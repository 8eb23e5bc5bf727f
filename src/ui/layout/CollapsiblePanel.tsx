import { StyleSheet, View } from 'react-native'
import { presenter } from '@/ui/binding/presenter'
import { Touchable } from '@/ui/controls/Touchable'
import { CollapsiblePanelModel } from './CollapsiblePanelModel'

const styles = StyleSheet.create({ panel: { overflow: 'hidden' } })

/** A header that expands and collapses its body. */
export const CollapsiblePanel = presenter(
  CollapsiblePanelModel,
  function CollapsiblePanel({ pm, styles, renderHeader, renderBody }) {
    return (
      <View style={styles.panel}>
        <Touchable accessibilityState={{ expanded: pm.isActive }} aria-expanded={pm.isActive} onPress={pm.onClick}>
          {renderHeader(pm.isActive)}
        </Touchable>
        {pm.isActive && renderBody()}
      </View>
    )
  },
  styles,
)
