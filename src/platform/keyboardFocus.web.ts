/** Remembers which control the keyboard is at. The result leads it back there, unless it has found another one. */
export function keepFocus(): () => void {
  const control = document.activeElement
  return () => {
    if (document.activeElement === document.body && control instanceof HTMLElement)
      control.focus({ preventScroll: true })
  }
}
