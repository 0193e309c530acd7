export type Network = { connected: boolean | null; reachable: boolean | null };

const current = (): Network => ({ connected: navigator.onLine, reachable: navigator.onLine });

export const readNetwork = async (): Promise<Network> => current();

export function watchNetwork(listener: (network: Network) => void): () => void {
  const report = () => listener(current());
  window.addEventListener('online', report);
  window.addEventListener('offline', report);
  queueMicrotask(report);
  return () => {
    window.removeEventListener('online', report);
    window.removeEventListener('offline', report);
  };
}
