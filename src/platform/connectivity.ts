import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';

/**
 * Whether the device is connected to a network, and can reach the internet through it. Null if unknown. `type`
 * tells mobile data from Wi-Fi.
 */
export type Network = { connected: boolean | null; reachable: boolean | null; type?: string };

/** When the app starts, the library says "not connected" until it has asked the phone. Only the type tells. */
const toNetwork = ({ type, isConnected, isInternetReachable }: NetInfoState): Network =>
  type === 'unknown'
    ? { connected: null, reachable: null }
    : { connected: isConnected, reachable: isInternetReachable, type };

/** Reports the state now and at every change. Returns a function that unsubscribes. */
export const watchNetwork = (listener: (network: Network) => void): (() => void) =>
  NetInfo.addEventListener((state) => listener(toNetwork(state)));
