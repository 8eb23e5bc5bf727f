/*
 * Shows a bottom sheet in which a tester picks the backend and the state and flips configuration
 * switches. What it shows is read from `domainStore` and `jurisdictionStore` during rendering, and
 * a choice goes straight back to one of them. The sheet keeps no draft, so closing it neither
 * saves nor discards anything. As an observer it redraws once the stores have taken a change over.
 */
import { observer } from 'mobx-react-lite'
import { ScrollView } from 'react-native'
import { domainStore } from '@/config/domainStore'
import { jurisdictionStore } from '@/config/jurisdictionStore'
import { CONFIG_FIELDS, type ConfigField } from '@/config/storageKeys'
import { Button } from '@/ui/controls/Button'
import { CheckboxWithLabel } from '@/ui/controls/CheckboxWithLabel'
import { ThemedPicker, ThemedPickerItem } from '@/ui/controls/fields/ThemedPicker'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

/**
 * Each key has three uses: React key of the checkbox, index into the store's `toggles`, and
 * argument naming the setting to flip. A new switch therefore needs a row in the table below and a
 * value in `toggles`.
 */
const { DISABLE_GEOCOMPLY, DEBUG, CASINO_ENABLED, ALLOW_DEV_ANALYTICS } = CONFIG_FIELDS

/** All but the casino toggle are read at start-up, so they restart the app. */
const switches: [field: ConfigField, label: string, restarts: boolean][] = [
  [DISABLE_GEOCOMPLY, 'Disable Geocomply', true],
  [DEBUG, 'Enable Debug Mode', true],
  [CASINO_ENABLED, 'Enable Casino (Override Setting)', false],
  [ALLOW_DEV_ANALYTICS, 'Allow Dev Analytics', true],
]

/** The testers' settings: backend, state and debug toggles. */
export const EnvSelectorModal = observer(function EnvSelectorModal() {
  // Read inside the render function, so that the observer tracks the values. `onToggleEnvSelector`
  // is passed on without its store and so must be bound to it.
  const { domain, domains, locations, toggles, onToggleEnvSelector } = domainStore
  // While this is empty, the state label and picker are left out.
  const { location } = jurisdictionStore
  // A checkbox shows the stored value rather than the press, so it changes when the store does.
  // Pressing the casino row calls `toggleSettingsField` with false for the restart, the debug row
  // with true.
  return (
    <ModalLayer
      visible={domainStore.showEnvSelector}
      backdrop="shade"
      animationType="slide"
      accessibilityLabel="Environment selector"
      onRequestClose={onToggleEnvSelector}
    >
      <ThemedView style={styles.sheet}>
        <ScrollView>
          <ThemedView style={styles.content}>
            <ThemedText accessibilityRole="header" style={styles.title}>
              {domain}
            </ThemedText>
            <ThemedText style={styles.label}>Env</ThemedText>
            <ThemedPicker accessibilityLabel="Env" selectedValue={domain} onValueChange={chooseDomain}>
              {domains.map((entry) => (
                <ThemedPickerItem key={entry.domain} label={entry.domain} value={entry.domain} />
              ))}
            </ThemedPicker>
            {location !== '' && (
              <>
                <ThemedText style={styles.label}>State</ThemedText>
                <ThemedPicker accessibilityLabel="State" selectedValue={location} onValueChange={chooseState}>
                  {locations.map(({ code, name }) => (
                    <ThemedPickerItem key={code} label={name} value={code} />
                  ))}
                </ThemedPicker>
              </>
            )}
            <ThemedView>
              {switches.map(([field, label, restarts]) => (
                <CheckboxWithLabel
                  key={field}
                  label={label}
                  check={toggles[field]}
                  onPress={() => void domainStore.toggleSettingsField(field, restarts)}
                />
              ))}
            </ThemedView>
            <Button label="Close" onPress={onToggleEnvSelector} />
          </ThemedView>
        </ScrollView>
      </ThemedView>
    </ModalLayer>
  )
})

/**
 * The picker reports a bare host name, but `setDomain` takes the whole entry, so the entry is
 * looked up again.
 */
function chooseDomain(host: unknown): void {
  // The first match wins. Host names also serve as React keys above, so they have to be unique in
  // the list.
  const entry = domainStore.domains.find(({ domain }) => domain === host)
  // A value that belongs to no entry changes nothing.
  if (entry) void domainStore.setDomain(entry)
}

/**
 * The picker's value is untyped; its items carry state codes, so the chosen code is what
 * `forceLocation` receives.
 */
const chooseState = (code: unknown) => void jurisdictionStore.forceLocation(String(code))

/**
 * The automatic top margin pushes the sheet to the bottom edge. At most 90% high, it leaves a
 * strip of the backdrop visible, and longer content scrolls.
 */
const styles = createStyle({
  sheet: {
    maxHeight: '90%',
    marginTop: 'auto',
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: '@dark1',
  },
  content: { padding: 16, paddingBottom: 24, gap: 8 },
  title: { fontSize: 16, lineHeight: 22, fontWeight: '700', textAlign: 'center', color: '@white' },
  label: { fontSize: 12, lineHeight: 16, fontWeight: '600', color: '@light2' },
})
