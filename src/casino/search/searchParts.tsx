/*
 * Draws the small pieces around a search field: a text button, a hint and rows of terms. None of
 * them keeps state; texts and handlers come in as props, and a pressed row hands its own term back
 * to the caller.
 */
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText } from '@/ui/theme/themed'

interface PressableText {
  text: string
  onPress: () => void
}

export const ClearButton = ({ text, onPress }: PressableText) => (
  <ThemedButton style={styles.clear} onPress={onPress}>
    <ThemedText style={styles.clearText}>{text}</ThemedText>
  </ThemedButton>
)

/** In place of an empty list. */
export const SearchHint = ({ title, text }: { title: string; text: string }) => (
  <StatusBlock icon="search" title={title} text={text} titleStyle={styles.hint} textStyle={styles.hintText} />
)

/** Past searches or suggestions. */
export function SearchTerms(props: { terms: readonly string[]; isHistory: boolean; onPress: (term: string) => void }) {
  // The term itself is the key, so the terms must be distinct: a repeated one would give two rows
  // the same React key. The divider is a top border from the second row on, so three terms get two
  // lines. An empty list draws nothing.
  return props.terms.map((term, index) => (
    <ThemedButton key={term} style={[styles.term, index > 0 && styles.divided]} onPress={() => props.onPress(term)}>
      <ThemedEntypoIcon name={props.isHistory ? 'history' : 'search'} size={18} style={styles.icon} />
      <ThemedText numberOfLines={1} style={styles.termText}>
        {term}
      </ThemedText>
    </ThemedButton>
  ))
}

const styles = createStyle({
  clear: { minHeight: 44, paddingHorizontal: 12, justifyContent: 'center' },
  clearText: { fontSize: 14, fontWeight: '600', color: '@searchCasinoClearButtonText' },
  hint: { color: '@searchCasinoText' },
  hintText: { color: '@casinoDetailText' },
  term: { height: 48, marginHorizontal: 16, flexDirection: 'row', alignItems: 'center', gap: 10 },
  divided: { borderTopWidth: 1, borderTopColor: '@searchCasinoListItemBorder' },
  icon: { color: '@searchCasinoInputIcon' },
  termText: { flex: 1, fontFamily: '@fontBase', fontSize: 16, color: '@searchCasinoText' },
})
