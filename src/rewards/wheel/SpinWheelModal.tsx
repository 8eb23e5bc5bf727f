/*
 * Frames the turning wheel in a modal with a tilted title. Whether it is open, for which bet and
 * with what result all come from spinWheelStore, and closing goes back there.
 */
import { observer } from 'mobx-react-lite'
import { useReducedMotion } from '@/ui/feedback/useReducedMotion'
import { ModalBase } from '@/ui/overlays/ModalBase'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { spinWheelStore } from './spinWheelStore'
import { SpinWheelView } from './SpinWheelView'

/** The wheel turning to the reward that the server has drawn. Closing it early loses nothing. */
export const SpinWheelModal = observer(function SpinWheelModal() {
  const { isModalOpen, activeBetId, activeWheel, activeWheelSpinResult, closeModal } = spinWheelStore
  const isStill = useReducedMotion()
  // The wheel is mounted only once both the wheel and its result are there, because the animation
  // needs its winning slice from the start. The key gives each bet a fresh view, so a turn that
  // has ended is not carried over to the next bet.
  return (
    <ModalBase
      spinWheel
      isOpen={isModalOpen}
      accessibilityLabel="Spin Wheel"
      additionalModalContainerStyle={styles.modal}
      onClose={closeModal}
    >
      <ThemedView style={styles.content}>
        <ThemedText accessibilityRole="header" style={styles.title}>
          {'Spin\nWheel'}
        </ThemedText>
        {activeWheel && activeWheelSpinResult && (
          <SpinWheelView key={activeBetId} wheel={activeWheel} won={activeWheelSpinResult} isStill={isStill} />
        )}
      </ThemedView>
    </ModalBase>
  )
})

/**
 * A rotation of 350 degrees is a tilt of 10 degrees anticlockwise.
 */
const styles = createStyle({
  modal: { backgroundColor: '@modalBaseHeaderBackground' },
  content: { flex: 1, alignItems: 'center', overflow: 'hidden' },
  title: {
    marginTop: 8,
    marginBottom: 44,
    paddingHorizontal: 8,
    fontSize: 44,
    lineHeight: 46,
    fontWeight: '900',
    fontStyle: 'italic',
    textAlign: 'center',
    textTransform: 'uppercase',
    color: '@modalBaseSpinWheelColor',
    transform: [{ rotate: '350deg' }],
  },
})
