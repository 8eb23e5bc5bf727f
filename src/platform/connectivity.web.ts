/** Reports the kind of network, "none" without one: once at the start and then at every change. */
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
