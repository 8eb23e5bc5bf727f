/*
 * Lists numbered instructions for switching on the location permission. The list is picked by
 * platform when the module loads, and each entry is a translation key that becomes text during
 * rendering. The screen holds no state and has no button, so whatever renders it decides when it
 * goes away.
 */
import { ScrollView } from 'react-native'
import { Globals } from '@/base/Globals'
import type { TranslationKey } from '@/brand/translations/TextKey'
import { device } from '@/platform/device'
import { LoadingLogo } from '@/ui/layout/LoadingLogo'
import { SectionTitle } from '@/ui/layout/SectionTitle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

/**
 * The platform can't change while the app runs, so one choice at load is enough. Array order is
 * screen order, and the keys count from 0 while the screen counts from 1: step0 is shown as number
 * 1.
 */
const steps: TranslationKey[] = device.isIos
  ? [
      'geolocationError.ios.step0',
      'geolocationError.ios.step1',
      'geolocationError.ios.step2',
      'geolocationError.ios.step3',
      'geolocationError.ios.step4',
    ]
  : [
      'geolocationError.android.step0',
      'geolocationError.android.step1',
      'geolocationError.android.step2',
      'geolocationError.android.step3',
      'geolocationError.android.step4',
      'geolocationError.android.step5',
    ]

/** Replaces the app while the device's location is unavailable. */
export function GeolocationErrorScreen() {
  return (
    <ThemedView style={styles.page}>
      <ScrollView>
        <ThemedView style={styles.column}>
          <LoadingLogo accessible={false} source="@logo" />
          <SectionTitle kind="modal" style={styles.title}>
            Please enable your location permission to use the App
          </SectionTitle>
          {steps.map((key, place) => (
            <ThemedView key={key} style={styles.step}>
              <ThemedText style={styles.number}>{place + 1}</ThemedText>
              <ThemedText style={styles.text}>{Globals.translate(key)}</ThemedText>
            </ThemedView>
          ))}
        </ThemedView>
      </ScrollView>
    </ThemedView>
  )
}

/**
 * The fixed width of number lines up the texts of the steps, and flex on text makes a long
 * instruction wrap beside its number.
 */
const styles = createStyle({
  page: { flex: 1, backgroundColor: '@loadingScreenContainerBackground' },
  column: { paddingHorizontal: 24, paddingVertical: 40, gap: 16 },
  title: { marginBottom: 8, color: '@noViewText' },
  step: { flexDirection: 'row', gap: 12 },
  number: { width: 20, fontSize: 14, lineHeight: 20, fontWeight: '700', color: '@goldText' },
  text: { flex: 1, fontSize: 14, lineHeight: 20, color: '@noViewText' },
})
