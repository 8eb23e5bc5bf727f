/*
 * Wraps the caller's content in a `ModalLayer` and puts a header with a title and a close button
 * above it. It holds no open state: the close button and the layer's own requests both end in
 * `onClose`, and the modal leaves when the caller changes `isOpen`. The flags for single features
 * change colours only, and the caller's styles are applied after them.
 */
import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import type { TextStyle } from 'react-native'
import { Globals } from '@/base/Globals'
import { skinRegistry } from '@/config/skinRegistry'
import type { IconProps } from '@/ui/icons/iconStyle'
import { createStyle } from '@/ui/theme/resolveStyle'
import { ThemedButton, ThemedEntypoIcon, ThemedText, ThemedView } from '@/ui/theme/themed'
import type { ThemedStyleProp } from '@/ui/theme/themedStyle'
import { ModalLayer } from './ModalLayer'
import { useModalInsets } from './useModalInsets'

export interface ModalBaseProps {
  /**
   * Leaving it undefined means open, because `ModalLayer` defaults `visible` to true. Pass false
   * to keep the modal closed.
   */
  isOpen?: boolean
  /** The close button or back key was pressed. The modal stays until `isOpen` is false. */
  onClose: () => void
  /**
   * For a plain view on iOS this runs when the slide in has finished, and not if closing cuts the
   * slide short.
   */
  onShow?: () => void
  /** See `ModalLayer`. */
  outlastsLinks?: boolean
  /**
   * Also the accessibility label of the layer, unless `accessibilityLabel` is given. An empty
   * title renders no heading.
   */
  title?: string
  /** Names a modal that has no title. */
  accessibilityLabel?: string
  /**
   * Applied last, so it wins over an alignment in `additionalHeaderStyle.text`.
   */
  titleAlign?: TextStyle['textAlign']
  /** A sheet over the dimmed app. */
  transparent?: boolean
  /**
   * Changes the background of the body; the header keeps its own.
   */
  isDark?: boolean
  /**
   * Colours the header's background as well as the title and the cross.
   */
  register?: boolean
  registerStatus?: boolean
  spinWheel?: boolean
  /**
   * Colours the cross but not the title.
   */
  editAvatar?: boolean
  /**
   * Removes just the button, and with it the space that the title leaves for it. The back key
   * still calls `onClose`.
   */
  hideCloseButton?: boolean
  additionalModalContainerStyle?: ThemedStyleProp
  additionalHeaderStyle?: { container?: ThemedStyleProp; text?: ThemedStyleProp }
  /**
   * `container` styles the box around the button, while `button` goes to the icon inside it.
   */
  additionalCloseStyle?: { container?: ThemedStyleProp; button?: ThemedStyleProp }
  /**
   * On the web, and in the plain views of iOS, the content unmounts once the modal has slid out,
   * so state that must survive closing belongs outside it.
   */
  children?: ReactNode
}

/** A full-screen modal that slides in: a title, a close button and the caller's content. */
export const ModalBase = observer(function ModalBase(props: ModalBaseProps) {
  // Where flags are combined, the later style wins, and the order differs: with `register` and
  // `registerStatus` the title takes the `register` colour, but the cross takes that of
  // `registerStatus`.
  const { title, register, registerStatus, spinWheel, editAvatar } = props
  // The header grows by this inset. With 47 it is 97 high and its content starts at 62; with 0
  // these are 50 and 15.
  const { top } = useModalInsets()
  return (
    <ModalLayer
      visible={props.isOpen}
      animationType="slide"
      backdrop={props.transparent ? 'shade' : 'black'}
      onRequestClose={() => props.onClose()}
      outlastsLinks={props.outlastsLinks}
      onShow={() => props.onShow?.()}
      accessibilityLabel={props.accessibilityLabel ?? title}
    >
      <ThemedView style={[styles.body, props.isDark && styles.darkBody, props.additionalModalContainerStyle]}>
        <ThemedView
          style={[
            styles.header,
            { height: top + 50, paddingTop: top + 15 },
            register && styles.registerHeader,
            props.additionalHeaderStyle?.container,
          ]}
        >
          <ThemedView style={styles.titleContainer}>
            {title ? (
              <ThemedText
                accessibilityRole="header"
                aria-level={1}
                numberOfLines={2}
                style={[
                  styles.title,
                  !props.hideCloseButton && styles.besideCross,
                  spinWheel && styles.spinWheel,
                  registerStatus && styles.registerStatus,
                  register && styles.registerTitle,
                  props.additionalHeaderStyle?.text,
                  props.titleAlign && { textAlign: props.titleAlign },
                ]}
              >
                {title}
              </ThemedText>
            ) : null}
          </ThemedView>
          {!props.hideCloseButton && (
            <ThemedView
              style={[styles.closeContainer, { top: top + 15 }, closeLeft(), props.additionalCloseStyle?.container]}
            >
              <ThemedButton
                accessibilityLabel="Close"
                hitSlop={50}
                style={styles.close}
                onPress={() => props.onClose()}
              >
                <ThemedEntypoIcon
                  name={Globals.Features('ModalBase.closeIcon') as IconProps['name']}
                  size={24}
                  style={[
                    styles.closeIcon,
                    register && styles.registerTitle,
                    spinWheel && styles.spinWheel,
                    registerStatus && styles.registerStatus,
                    editAvatar && styles.editAvatar,
                    props.additionalCloseStyle?.button,
                  ]}
                />
              </ThemedButton>
            </ThemedView>
          )}
        </ThemedView>
        {props.children}
      </ThemedView>
    </ModalLayer>
  )
})

/** The close button is on the right unless the skin defines this token. */
const closeLeft = () => skinRegistry.hasStyle('modalBaseCloseContainerLeft') && styles.closeLeft

/**
 * The header's `zIndex` keeps it above the content, which is rendered after it. On the right, the
 * cross spans 15 to 39 from the edge: the box ends at 54, less a margin of 10 and a padding of 5.
 * The title stops at 48, from the header's 12 and the 36 of `besideCross`, so the two don't touch.
 */
const styles = createStyle({
  body: { width: '100%', height: '100%', backgroundColor: '@sportsAppRootNavigatorBackground' },
  darkBody: { backgroundColor: '@modalBaseHeaderDarkBackground' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    padding: 12,
    backgroundColor: '@modalBaseHeaderBackground',
    zIndex: 1,
  },
  registerHeader: { backgroundColor: '@modalRegisterBaseHeaderBackground' },
  titleContainer: { flex: 1, left: 0, bottom: 0 },
  title: {
    fontSize: 16,
    lineHeight: 19,
    fontWeight: 'bold',
    textAlign: '@textTextAlign',
    color: '@modalBaseHeaderText',
  },
  besideCross: { paddingRight: 36 },
  registerTitle: { color: '@modalRegisterHeadingColor' },
  spinWheel: { color: '@modalBaseSpinWheelColor' },
  registerStatus: { color: '@modalBaseRegisterStatusContainer' },
  editAvatar: { color: '@modalEditAvatarColor' },
  closeContainer: {
    position: 'absolute',
    right: 10,
    marginTop: -5,
    width: 44,
    height: 44,
    zIndex: 1,
    overflow: 'hidden',
  },
  close: { marginLeft: 10, padding: 5 },
  closeLeft: { left: '@modalBaseCloseContainerLeft' },
  closeIcon: {
    color: '@modalBaseHeaderCloseIcon',
  },
})
