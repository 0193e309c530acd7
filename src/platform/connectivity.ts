import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

/** What the device knows: joined to a network, and the internet reachable through it. */
export type Network = { connected: boolean | null; reachable: boolean | null };

const toNetwork = (state: NetInfoState): Network => ({
  connected: state.isConnected,
  reachable: state.isInternetReachable,
});

/** Reports the state now and at every change. Returns a function that unsubscribes. */
export const watchNetwork = (listener: (network: Network) => void): (() => void) =>
  NetInfo.addEventListener((state) => listener(toNetwork(state)));
