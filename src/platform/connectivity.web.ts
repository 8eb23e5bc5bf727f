/** Reports the network type ("none" when offline) at the start and on every change. */
export function watchConnectivity(report: (type: string) => void): () => void {
  const tell = () => report(navigator.onLine ? 'unknown' : 'none')
  window.addEventListener('online', tell)
  window.addEventListener('offline', tell)
  tell()
  return () => {
    window.removeEventListener('online', tell)
    window.removeEventListener('offline', tell)
  }
}
