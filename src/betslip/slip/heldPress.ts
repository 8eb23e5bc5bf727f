/** Around it a press opens or closes the slip. One that meets no button within it must do neither. */
export const heldPress = {
  onStartShouldSetResponder: () => true,
  onClick: (event: { stopPropagation(): void }) => event.stopPropagation(),
}

/** Takes presses and is no control: those who listen or use a keyboard have a button for the same. */
export const pressArea = {
  accessible: false,
  accessibilityRole: 'none',
  focusable: false,
  activeOpacity: 1,
} as const
