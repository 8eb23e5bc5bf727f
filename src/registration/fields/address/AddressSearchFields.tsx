/*
 * Draws the address search box with its list of results, and the two ready-made fields built on
 * it. Typing and choosing go to the lookup model, whose options, loading state and failure decide
 * what is drawn. One field picks its service from the settings, watches a form field and can be
 * switched to manual entry. The other has a fixed service and searches only from its own box.
 */
import { observer } from 'mobx-react-lite'
import { Globals } from '@/base/Globals'
import { registrationStore } from '@/registration/store/registrationStore'
import { presenter } from '@/ui/binding/presenter'
import { TextField } from '@/ui/controls/fields/TextField'
import { Link } from '@/ui/controls/Link'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { desiredSkinTheme } from '@/ui/theme/desiredSkinTheme'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'
import { AddressLookupModel, type AddressLookupProps } from './AddressLookupModel'
import { addressCapture, gbgLookup, googlePlaces } from './addressServices'

const { Features, translate } = Globals

const AddressLookup = presenter<AddressLookupProps & { disabled?: boolean }, AddressLookupModel>(
  AddressLookupModel,
  function AddressLookup({ pm, disabled }) {
    const title = translate('register.address.search')
    // In manual mode the options are hidden, not cleared, so they can show again when the search
    // is switched back on.
    const options = disabled ? undefined : pm.options.value
    // A failure goes before an empty result. Undefined options mean that there is no result to
    // report, so only a list of length 0 gives the "none" note.
    const note = pm.hasFailed ? 'register.address.failed' : options?.length === 0 && 'register.address.none'
    // The scroll view passes a tap on an option through while the keyboard is open; by default the
    // first tap would only close the keyboard. Nested scrolling lets the list scroll inside a
    // scrolling form on Android.
    return (
      <ThemedView style={styles.lookup}>
        <TextField
          label={Features('registration.noLabel') ? undefined : title}
          placeholder={title}
          value={pm.address}
          onChangeText={pm.onAddressChange}
          disabled={disabled}
          autoComplete="off"
          autoCorrect={false}
          returnKeyType="done"
          end={
            pm.isLoading && (
              <ActivitySpinner
                size="small"
                color={desiredSkinTheme.loadingSpinnerAddressAutocomplete}
                style={spinner}
              />
            )
          }
        />
        {note && <ThemedText style={styles.note}>{translate(note)}</ThemedText>}
        <ThemedScrollView nestedScrollEnabled keyboardShouldPersistTaps="handled" style={styles.list}>
          {options?.map((option) => (
            <ThemedButton
              key={option.id}
              accessibilityLabel={option.text}
              onPress={() => void pm.selectAddress(option)}
              style={styles.option}
            >
              <ThemedText style={styles.optionText}>{option.text}</ThemedText>
              {option.isContainer && <ThemedEntypoIcon name="chevron-right" size={16} style={styles.chevron} />}
            </ThemedButton>
          ))}
        </ThemedScrollView>
      </ThemedView>
    )
  },
)

/**
 * A Google key selects the Google service, and without one addressCapture is used. The manual flag
 * lives in the registration store, where the model reads it too: switching to manual both disables
 * the box and stops changes of the watched field from searching.
 */
export const AddressAutocompleteField = observer(function AddressAutocompleteField() {
  const isManual = registrationStore.isEnabledManuallyEnterAddress
  return (
    <>
      <AddressLookup
        service={Features('google.apiKey') ? googlePlaces : addressCapture}
        watchedField={Features('registration.autocompleteAddressField')}
        disabled={isManual}
      />
      <ThemedView style={styles.toggle}>
        <Link onPress={registrationStore.toggleManuallyEnterAddress}>
          {translate(isManual ? 'register.automaticallyEnterAddress' : 'register.manuallyEnterAddress')}
        </Link>
      </ThemedView>
    </>
  )
})

export const GbgAddressSearchField = () => <AddressLookup service={gbgLookup} />

const spinner = { marginTop: 0, marginRight: 12 }

/**
 * The list grows with its rows up to 200 and then scrolls. Rows are at least 44 high, so at most
 * four fit whole and a fifth is cut off, which hints that there is more.
 */
const styles = createStyle({
  lookup: { marginBottom: 16 },
  note: { marginTop: 6, fontSize: 12, lineHeight: 16, color: '@light2' },
  list: { maxHeight: 200, flexGrow: 0, borderRadius: 6, backgroundColor: '@dark1' },
  option: {
    minHeight: 44,
    paddingHorizontal: 14,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderColor: '@dark4',
  },
  optionText: { flex: 1, fontSize: 14, lineHeight: 20 },
  chevron: { color: '@light2' },
  toggle: { marginBottom: 16, flexDirection: 'row', justifyContent: 'flex-end' },
})
