/*
 * Shows a silk image over a horse icon, which stays until the image has loaded and remains if it
 * fails.
 */
import { useState } from 'react'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedEntypoIcon, ThemedImage, ThemedView } from '@/ui/theme/themed'

/** A jockey's silks, or a placeholder when there is no image. */
export function RunnerSilk({ silkPath }: { silkPath: string | undefined }) {
  // Both states hold the path they refer to instead of a boolean, so a new silkPath starts afresh
  // without an effect to reset them.
  const [failed, setFailed] = useState<string>()
  const [loaded, setLoaded] = useState<string>()
  return (
    <ThemedView style={styles.box}>
      {(!silkPath || loaded !== silkPath) && <ThemedEntypoIcon name="horse-racing" size={20} style={styles.mark} />}
      {silkPath && failed !== silkPath ? (
        <ThemedImage
          source={{ uri: silkPath }}
          style={styles.silk}
          onLoad={() => setLoaded(silkPath)}
          onError={() => setFailed(silkPath)}
        />
      ) : null}
    </ThemedView>
  )
}

/**
 * The image is positioned absolutely, so it covers the icon while loading instead of pushing it
 * aside.
 */
const styles = createStyle({
  box: { width: 30, height: 30, alignItems: 'center', justifyContent: 'center' },
  mark: { color: '@light3' },
  silk: { position: 'absolute', width: 30, height: 30, resizeMode: 'contain' },
})
