import NetInfo from '@react-native-community/netinfo'

/** Reports the kind of network, "none" without one: once at the start and then at every change. */
export function watchConnectivity(report: (type: string) => void): () => void {
  return NetInfo.addEventListener((state) => report(state.isConnected === false ? 'none' : state.type))
}
