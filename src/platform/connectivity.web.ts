export type Network = { connected: boolean | null; reachable: boolean | null; type?: string };

export function watchNetwork(listener: (network: Network) => void): () => void {
  const report = () => listener({ connected: navigator.onLine, reachable: navigator.onLine });
  window.addEventListener('online', report);
  window.addEventListener('offline', report);
  queueMicrotask(report);
  return () => {
    window.removeEventListener('online', report);
    window.removeEventListener('offline', report);
  };
}
