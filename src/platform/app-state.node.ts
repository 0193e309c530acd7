import { device } from './device.node.ts';

export type AppStateName = 'active' | 'background' | 'inactive';

export const currentAppState = (): AppStateName => device.appState;

export function watchAppState(listener: (state: AppStateName) => void): () => void {
  device.appStateListeners.add(listener);
  return () => device.appStateListeners.delete(listener);
}
