/*
 * Puts up to three layers on top of each other: the acceptance panel, the full terms over it, and
 * a page linked from those terms over both. Flags in `accountStore` open the first two, while the
 * route of the linked page is local state in `TermsText`. The short text on the panel comes from
 * `termsStore` or from the translations, depending on a feature switch. Going back from an upper
 * layer closes that layer alone, so the customer returns to the panel, where the choice to accept
 * or log out is made.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { ScrollView } from 'react-native'
import { Globals } from '@/base/Globals'
import { CmsRoutePage } from '@/cms/pages/CmsRoutePage'
import { PageReader } from '@/cms/widgets/links/followLink'
import { TitleMode } from '@/cms/widgets/text/TitleMode'
import { device } from '@/platform/device'
import { accountStore } from '@/session/account/accountStore'
import { termsStore } from '@/session/account/termsStore'
import { Button } from '@/ui/controls/Button'
import { Link } from '@/ui/controls/Link'
import { ActivitySpinner } from '@/ui/feedback/ActivitySpinner'
import { LoadState } from '@/ui/feedback/LoadState'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedText, ThemedView } from '@/ui/theme/themed'

/** The terms have changed: the customer accepts them or is logged out. */
export const TermsAcceptanceModal = observer(function TermsAcceptanceModal() {
  // The functions are taken off the stores and called on their own, here and in the next line, so
  // they must not rely on being called as methods. The flags are read during render, which is how
  // `observer` knows to render again when they change.
  const { showTandCmodal, rejectTandC, toggleTandC } = accountStore
  const { terms, termsAcceptance, acceptTandC } = termsStore
  const isSending = termsAcceptance.isRunning
  // Loads when the component mounts, whether or not the panel is visible or the server's text is
  // switched on. `void` drops the promise, because an effect may return only a cleanup function.
  useEffect(() => void terms.loadOnce(), [terms])
  const title = Globals.translate('t&c.modal.title')
  // Closing the layer and pressing the logout button both end in `rejectTandC`. The button is
  // shown on every platform except Android, and there only with the feature switch on. The full
  // terms are rendered inside this layer because they open on top of it.
  return (
    <ModalLayer
      visible={showTandCmodal}
      // A press outside the panel must not log the customer out, so the backdrop is drawn here.
      backdrop="none"
      animationType="slide"
      accessibilityLabel={title}
      outlastsLinks
      onRequestClose={rejectTandC}
    >
      <ThemedView style={styles.backdrop}>
        <ThemedView style={styles.panel}>
          <ThemedView style={styles.bar}>
            <ThemedText accessibilityRole="header" style={styles.title}>
              {title}
            </ThemedText>
          </ThemedView>
          <ScrollView>
            <ThemedView style={styles.content}>
              {Globals.Features('account.tandcServerTerms') ? (
                <LoadState of={terms} compact loading={<ActivitySpinner />}>
                  {(text) => <ThemedText style={styles.notice}>{text}</ThemedText>}
                </LoadState>
              ) : (
                <ThemedText style={styles.notice}>{Globals.translate('t&c.modal.content')}</ThemedText>
              )}
              <Link onPress={toggleTandC} style={styles.link}>
                {Globals.translate('register.terms.t&cs')}
              </Link>
            </ThemedView>
          </ScrollView>
          <ThemedView style={styles.buttons}>
            <Button
              label={Globals.translate('t&c.modal.accept')}
              busy={isSending}
              onPress={() => void acceptTandC()}
              style={[styles.button, styles.accept]}
              labelStyle={[styles.label, styles.acceptLabel]}
            />
            {/* Only Android has a back key, which logs out too. */}
            {(!device.isAndroid || Boolean(Globals.Features('account.tandcPopupLogoutButton'))) && (
              <Button
                label={Globals.translate('t&c.modal.logout')}
                kind="quiet"
                onPress={rejectTandC}
                style={styles.button}
                labelStyle={styles.label}
              />
            )}
          </ThemedView>
        </ThemedView>
      </ThemedView>
      <FullTerms />
    </ModalLayer>
  )
})

/** The full terms, on top of the acceptance modal. */
const FullTerms = observer(function FullTerms() {
  // This component reads `showTandC` itself, so opening or closing the full terms does not render
  // the panel again. The same `toggleTandC` serves the link that opens them, the back button and
  // the layer's close request.
  const { showTandC, toggleTandC } = accountStore
  return (
    <ModalLayer
      visible={showTandC}
      animationType="slide"
      accessibilityLabel={Globals.translate('register.terms.t&cs')}
      onRequestClose={toggleTandC}
    >
      <TermsText onBack={toggleTandC} />
    </ModalLayer>
  )
})

/** Pages that the terms link to, such as the house rules, belong to what is accepted. They open on top of the terms. */
function TermsText({ onBack }: { onBack: () => void }) {
  // An empty string means that no linked page is open. The setter is the value of `PageReader`,
  // which also encloses the linked page. There is only one route, so a link followed from a linked
  // page replaces it instead of adding a layer, and going back leads straight to the terms.
  const [linkedRoute, read] = useState('')
  const close = () => read('')
  // The titles are hidden or lose their back button because `Page` brings its own, which closes
  // the layer it stands in.
  return (
    <PageReader value={read}>
      <TitleMode value="hidden">
        <Page route={Globals.Features('account.tandcUrl')} onBack={onBack} />
      </TitleMode>
      {linkedRoute !== '' && (
        <ModalLayer onRequestClose={close}>
          <TitleMode value="withoutBack">
            <Page route={linkedRoute} onBack={close} />
          </TitleMode>
        </ModalLayer>
      )}
    </PageReader>
  )
}

/**
 * The frame for both the terms and a linked page: the CMS page without its footer, and a back
 * button below it. The insets keep both within the usable screen, with 10 points more at the top:
 * an inset of 47 gives a padding of 57.
 */
function Page({ route, onBack }: { route: string; onBack: () => void }) {
  const { top, bottom } = useModalInsets()
  return (
    <ThemedView style={[styles.page, { paddingTop: top + 10, paddingBottom: bottom }]}>
      <CmsRoutePage route={route} footer={false} />
      <Button
        label={Globals.translate('generic.back')}
        onPress={onBack}
        style={[styles.back, styles.accept]}
        labelStyle={[styles.label, styles.acceptLabel]}
      />
    </ThemedView>
  )
}

/**
 * Values that start with `@` are names that the theme resolves. In a list of styles the later one
 * wins, so `accept` must come after `button` or `back` to set the background. The panel sits at
 * the bottom and takes at most 90% of the height; the scroll view shrinks to fit, which keeps the
 * buttons in view under a long text.
 */
const styles = createStyle({
  backdrop: { flex: 1, justifyContent: 'flex-end', backgroundColor: '@tAndCAcceptModalBackground' },
  panel: {
    maxHeight: '90%',
    paddingBottom: 24,
    borderTopLeftRadius: 12,
    borderTopRightRadius: 12,
    backgroundColor: '@tAndCAcceptModalWrapperBackground',
  },
  bar: {
    height: 53,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderBottomWidth: 1,
    borderBottomColor: '@dark4',
  },
  title: {
    fontFamily: '@tAndCAcceptModalBoldFontFamily',
    fontSize: '@tAndCAcceptModalTitleSize',
    fontWeight: '@tAndCAcceptModalTitleBold',
    textAlign: 'center',
    color: '@tAndCAcceptModalTitleText',
  },
  content: { padding: 16, gap: 16 },
  notice: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: '@tAndCAcceptModalContentText' },
  link: { textDecorationLine: '@tAndCAcceptModalUnderlineLink', color: '@tAndCAcceptModalLinkText' },
  buttons: { paddingHorizontal: 16, flexDirection: 'row', flexWrap: 'wrap', gap: 8 },
  button: {
    flexGrow: 1,
    minWidth: 75,
    minHeight: 56,
    borderWidth: 0,
    backgroundColor: '@tAndCAcceptModalButtonBackground',
  },
  label: {
    fontFamily: '@tAndCAcceptModalSemiBoldFontFamily',
    fontSize: '@tAndCAcceptModalButtonFontSize',
    color: '@tAndCAcceptModalButtonText',
  },
  accept: { borderWidth: 0, backgroundColor: '@tAndCAcceptModalAcceptButtonBackground' },
  acceptLabel: { color: '@tAndCAcceptModalAcceptButtonText' },
  page: { flex: 1, backgroundColor: '@tAndCAcceptModalWrapperBackground' },
  back: { minHeight: 56, margin: 16 },
})
