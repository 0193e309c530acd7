import { currentAppState, watchAppState } from '@/platform/app-state';
import { subscribeConnectivity } from './connectivity';

/** Calls the listener when the connection or the user comes back. Returns a function that unsubscribes. */
export function watchComingBack(listener: () => void): () => void {
  let wasOffline = false;
  const stopConnectivity = subscribeConnectivity(({ status }) => {
    const isBack = status === 'online' && wasOffline;
    if (status !== 'unknown') wasOffline = status === 'offline';
    if (isBack) listener();
  });

  let appState = currentAppState();
  const stopAppState = watchAppState((next) => {
    const isBack = next === 'active' && appState !== 'active';
    appState = next;
    if (isBack) listener();
  });

  return () => {
    stopConnectivity();
    stopAppState();
  };
}
