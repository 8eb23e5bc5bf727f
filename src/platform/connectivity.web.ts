/** Reports the network type ("none" when offline) at the start and on every change. */
export function watchConnectivity(report: (type: string) => void): () => void {
  const update = () => report(navigator.onLine ? 'unknown' : 'none')
  window.addEventListener('online', update)
  window.addEventListener('offline', update)
  update()
  return () => {
    window.removeEventListener('online', update)
    window.removeEventListener('offline', update)
  }
}
