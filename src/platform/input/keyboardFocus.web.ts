/** Remembers the focused element. The returned function restores the focus, unless it has moved elsewhere. */
export function keepFocus(): () => void {
  const control = document.activeElement
  return () => {
    if (document.activeElement === document.body && control instanceof HTMLElement)
      control.focus({ preventScroll: true })
  }
}
