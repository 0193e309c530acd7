import { AppState } from 'react-native';
import { isElsewhere } from './engine-time-zone';

export type AppStateName = 'active' | 'background' | 'inactive';

/**
 * True once the app is opened in another time zone, until it starts anew there. Meanwhile it goes on as in the
 * background: whatever is typed is stored at once.
 */
let isEnding = false;
export const isToStartAnew = (): boolean => isEnding;

let isAnswerComing = false;

/** Call this before another app is opened for a photo or a file: the app must be there to take it. */
export const stayForAnswer = (): void => {
  isAnswerComing = true;
};

// Before all other listeners: they read `isEnding`.
AppState.addEventListener('change', (state) => {
  isEnding = state === 'active' && !isAnswerComing && isElsewhere();
  if (state === 'active') isAnswerComing = false;
});

function nameOf(state: string | null | undefined): AppStateName {
  if (state === 'background' || state === 'inactive') return state;
  return isEnding ? 'background' : 'active';
}

export const currentAppState = (): AppStateName => nameOf(AppState.currentState);

/** Reports each change between foreground and background. Returns a function that unsubscribes. */
export function watchAppState(listener: (state: AppStateName) => void): () => void {
  const subscription = AppState.addEventListener('change', (state) => listener(nameOf(state)));
  return () => subscription.remove();
}
