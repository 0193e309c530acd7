import { type Network, watchNetwork } from '@/platform/connectivity';
import { isSame } from '../is-same';
import { createListeners } from '../listeners';
import { askServer } from './question';
import { isSilent, startAfresh, subscribeSilence } from './silence';

export type ConnectivityState =
  | { status: 'online'; isOnline: true }
  | { status: 'offline'; isOnline: false }
  | { status: 'unknown'; isOnline: null };

type Listener = (state: ConnectivityState) => void;

const listeners = createListeners<Listener>();
let network: Network = { connected: null, reachable: null };
let state: ConnectivityState = { status: 'unknown', isOnline: null };

/** Whether our server has answered in this network. A phone's own check may fail where other servers can be reached. */
let hasAnswered = false;

function connectivityOf({ connected, reachable }: Network): ConnectivityState {
  if (connected === false || (reachable === false && !hasAnswered) || isSilent()) {
    return { status: 'offline', isOnline: false };
  }
  if (connected !== true) return { status: 'unknown', isOnline: null };
  return { status: 'online', isOnline: true };
}

function update(): void {
  state = connectivityOf(network);
  listeners.emit(state);
}

watchNetwork((next) => {
  const isNews = !isSame(next, network);
  network = next;
  if (isNews) {
    hasAnswered = false;
    startAfresh();
  }
  update();
  // Who only writes reads nothing, and would stay offline.
  if (isNews && next.connected && next.reachable === false) askServer(noteReached);
});
subscribeSilence(update);

/** Call when our server itself has answered. */
export function noteReached(): void {
  if (hasAnswered) return;
  hasAnswered = true;
  if (network.reachable === false) update();
}

export const getConnectivity = (): ConnectivityState => state;

/** False while the state is unknown: requests are tried then. */
export const isOffline = (): boolean => state.isOnline === false;

/** Calls the listener at once, and with every new state. Returns a function that unsubscribes. */
export function subscribeConnectivity(listener: Listener): () => void {
  const stop = listeners.add(listener);
  listener(state);
  return stop;
}
