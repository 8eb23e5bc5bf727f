import NetInfo from '@react-native-community/netinfo'

/** Reports the network type ("none" when offline) at the start and on every change. */
export function watchConnectivity(report: (type: string) => void): () => void {
  return NetInfo.addEventListener((state) => report(state.isConnected === false ? 'none' : state.type))
}
