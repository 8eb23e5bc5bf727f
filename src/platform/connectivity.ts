import NetInfo from '@react-native-community/netinfo'

/** Reports the network type ("none" when offline) at the start and on every change. */
export function watchConnectivity(report: (type: string) => void): () => void {
  // On iOS the package would ask a foreign server every minute whether it can be reached.
  NetInfo.configure({ reachabilityShouldRun: () => false })
  // Not by `isConnected`: it is false for "unknown" too, which Android 11 may say for good.
  return NetInfo.addEventListener(({ type }) => report(type))
}
