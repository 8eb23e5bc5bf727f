import { Globals } from '@/base/Globals'
import { CmsRoutePage } from '@/cms/pages/CmsRoutePage'
import { HtmlText } from '@/cms/widgets/text/HtmlText'
import { TitleMode } from '@/cms/widgets/text/TitleMode'
import { CloseButton } from '@/ui/controls/IconButton'
import { StatusBlock } from '@/ui/feedback/StatusBlock'
import { ModalLayer } from '@/ui/overlays/ModalLayer'
import { useModalInsets } from '@/ui/overlays/useModalInsets'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedScrollView, ThemedText, ThemedView } from '@/ui/theme/themed'

interface OfferTermsModalProps {
  showTerms: boolean
  onClose: () => void
  header: string
  /** A CMS route. */
  route?: string | undefined
  /** HTML, shown when there is no route. */
  text?: string | undefined
}

export function OfferTermsModal({ showTerms, onClose, header, route, text }: OfferTermsModalProps) {
  const { top, bottom } = useModalInsets()
  return (
    <ModalLayer
      visible={showTerms}
      animationType="slide"
      backdrop="black"
      accessibilityLabel={header}
      onRequestClose={onClose}
    >
      <ThemedView style={[styles.bar, { paddingTop: top }]}>
        <CloseButton style={styles.close} onPress={onClose} />
        <ThemedText accessibilityRole="header" style={styles.header}>
          {header}
        </ThemedText>
      </ThemedView>
      <ThemedScrollView tabIndex={0} style={styles.page} contentContainerStyle={{ paddingBottom: bottom + 16 }}>
        {route ? (
          <TitleMode value="hidden">
            <CmsRoutePage route={route} scrollable={false} footer={false} />
          </TitleMode>
        ) : text ? (
          <HtmlText html={text} />
        ) : (
          <StatusBlock icon="document" title={Globals.translate('bonus.terms.none')} />
        )}
      </ThemedScrollView>
    </ModalLayer>
  )
}

const styles = createStyle({
  bar: { paddingRight: 48, flexDirection: 'row', alignItems: 'center', backgroundColor: '@dark0' },
  close: { width: 48, height: 52 },
  header: { flex: 1, fontSize: 18, lineHeight: 22, fontWeight: '700', textAlign: 'center' },
  page: { flex: 1, backgroundColor: '@black' },
})
