/*
 * Shows the languages offered by the app's features as a row of codes with dividers between them.
 * The current one is found by comparing with the locale store, and since the component is an
 * observer, it is drawn again when the observed locale changes. A press only hands the code to the
 * store, which does the rest.
 */
import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { Globals } from '@/base/Globals'
import { localeStore } from '@/i18n/localeStore'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedText, ThemedView } from '@/ui/theme/themed'
import { Variables } from '@/ui/theme/Variables'

/** The app's languages in a row. Choosing one restarts the app. */
export const FlatLanguageSelector = observer(function FlatLanguageSelector() {
  const choices = Globals.Features('locale.langAvailableToSelect') ?? []
  // Used to leave out the divider after the last language: of "en-us" and "fr", only the first
  // gets one. Codes must be unique, for this comparison as well as for the keys.
  const last = choices.at(-1)?.code
  return (
    <ThemedView style={[styles.row, Variables.FlatLanguageSelector]}>
      {choices.map(({ code, label }) => {
        // The match is exact, including case; upper case is for display only.
        const selected = code === localeStore.locale
        return (
          <Fragment key={code}>
            <ThemedButton
              accessibilityLabel={`${code.toUpperCase()}, ${label}`}
              accessibilityState={{ selected }}
              aria-pressed={selected}
              hitSlop={{ top: 14, bottom: 14, left: 5, right: 5 }}
              onPress={() => void localeStore.setTranslationOnChange(code)}
            >
              <ThemedText style={[styles.code, selected && styles.selected]}>{code.toUpperCase()}</ThemedText>
            </ThemedButton>
            {code !== last && <ThemedView style={styles.divider} />}
          </Fragment>
        )
      })}
    </ThemedView>
  )
})

const styles = createStyle({
  row: { width: '100%', flexDirection: 'row', alignItems: 'center' },
  code: { color: '@altText', fontSize: 14, lineHeight: 18 },
  selected: { color: '@langSelectorHighlightedColor' },
  divider: {
    width: 1,
    height: 14,
    marginHorizontal: 5,
    opacity: 0.7,
    backgroundColor: '@langSelectorDividerColor',
  },
})
