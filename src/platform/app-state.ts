import { AppState } from 'react-native';

export type AppStateName = 'active' | 'background' | 'inactive';

const nameOf = (state: string | null | undefined): AppStateName =>
  state === 'background' || state === 'inactive' ? state : 'active';

export const currentAppState = (): AppStateName => nameOf(AppState.currentState);

/** Reports each change between foreground and background. Returns a function that unsubscribes. */
export function watchAppState(listener: (state: AppStateName) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(nameOf(state)));
  return () => subscription.remove();
}
