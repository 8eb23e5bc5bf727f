/** Swallows presses that hit no button inside, which would otherwise open or close the slip. */
export const heldPress = {
  onStartShouldSetResponder: () => true,
  onClick: (event: { stopPropagation(): void }) => event.stopPropagation(),
}

/** Takes presses but is not a control: screen reader and keyboard users have a button for the same action. */
export const pressArea = {
  accessible: false,
  accessibilityRole: 'none',
  focusable: false,
  activeOpacity: 1,
} as const
