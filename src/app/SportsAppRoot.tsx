import { useEffect } from 'react'
import { appStore } from '../base/appStore'
import { onFrameMounted } from '../base/moments'
import { AlertHost } from '../ui/AlertHost'
import { createStyle } from '../ui/theme/resolveStyle'
import { ThemedSafeAreaView } from '../ui/themed'
import { openAddress, startPath } from './pageHistory'
import { RootNavigator } from './RootNavigator'

let isFirstStart = true

/** The navigator with everything that lies above it. What comes later lies higher. */
export function SportsAppRoot() {
  useEffect(() => void start(), [])
  return (
    <ThemedSafeAreaView style={styles.root}>
      <RootNavigator />
      <AlertHost />
    </ThemedSafeAreaView>
  )
}

async function start(): Promise<void> {
  const sessionIsKnown = onFrameMounted.run()
  appStore.reopen()
  const path = isFirstStart ? startPath() : ''
  isFirstStart = false
  if (!path) return
  // An address may lead to a page that needs the customer's account.
  await sessionIsKnown
  openAddress(path)
}

const styles = createStyle({ root: { flex: 1, backgroundColor: '@sportsAppRootBackground' } })
