import { device, type Network } from './device.node.ts';

export type { Network } from './device.node.ts';

export function watchNetwork(listener: (network: Network) => void): () => void {
  device.networkListeners.add(listener);
  queueMicrotask(() => listener(device.network));
  return () => device.networkListeners.delete(listener);
}
