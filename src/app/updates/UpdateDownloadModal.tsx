/*
 * Draws the progress of a patch download from the state of patchApplier. It keeps no state of its
 * own and offers no button: it appears when inProgress becomes true and goes when that becomes
 * false.
 */
import { observer } from 'mobx-react-lite'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'
import { patchApplier } from './patchApplier'

const title = 'Downloading an update. Please Wait.'
/**
 * Counts in binary units, so 5,242,880 bytes read as 5.00 MB.
 */
const megabyte = 1024 * 1024
/**
 * Android's back button asks a modal to close. Doing nothing keeps this one up until the download
 * ends.
 */
const stay = () => {}

/** A patch's download progress. Closes by itself. */
export const UpdateDownloadModal = observer(function UpdateDownloadModal() {
  // Read inside the observer, so that each change of these values renders the modal again.
  const { inProgress, progress, totalSize } = patchApplier
  // The progress is a share of 1: 0.25 gives 25. Because of the rounding, 0.996 already shows as
  // 100% while the download is still running.
  const percent = Math.round(progress * 100)
  return (
    <ModalLayer
      visible={inProgress}
      backdrop="shade"
      animationType="none"
      accessibilityLabel={title}
      onRequestClose={stay}
    >
      <ThemedView style={styles.middle}>
        <ThemedView style={styles.box}>
          <ThemedText style={styles.title}>{title}</ThemedText>
          <ThemedView
            accessibilityRole="progressbar"
            accessibilityLabel={title}
            aria-valuenow={percent}
            aria-valuemin={0}
            aria-valuemax={100}
            style={styles.bar}
          >
            <ThemedView style={[styles.filled, { width: `${percent}%` }]} />
          </ThemedView>
          <ThemedView style={styles.numbers}>
            <ThemedText style={styles.number}>{percent}%</ThemedText>
            <ThemedText style={styles.number}>{(totalSize / megabyte).toFixed(2)} MB</ThemedText>
          </ThemedView>
        </ThemedView>
      </ThemedView>
    </ModalLayer>
  )
})

/**
 * The bar clips its filled part to the rounded ends. Tabular digits are equally wide, so the
 * percentage doesn't jitter as it counts up.
 */
const styles = createStyle({
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
  box: {
    width: '100%',
    maxWidth: 332,
    padding: 16,
    gap: 12,
    borderRadius: 6,
    borderWidth: 1,
    borderColor: '@dark4',
    backgroundColor: '@dark1',
  },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700', textAlign: 'center', color: '@white' },
  bar: { height: 10, borderRadius: 5, overflow: 'hidden', backgroundColor: '@dark4' },
  filled: { height: '100%', backgroundColor: '@bc1' },
  numbers: { flexDirection: 'row', justifyContent: 'space-between' },
  number: { fontSize: 14, lineHeight: 20, fontVariant: ['tabular-nums'], color: '@light2' },
})
