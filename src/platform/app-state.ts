import { AppState } from 'react-native';
import { isElsewhere } from './engine-time-zone';

export type AppStateName = 'active' | 'background' | 'inactive';

const listeners = new Set<() => void>();
const tell = () => {
  for (const listener of [...listeners]) listener();
};

let isEnding = false;
let isAnswerComing = false;

AppState.addEventListener('change', (state) => {
  tell();
  if (state === 'active') isAnswerComing = false;
});

function deviceState(): AppStateName {
  const state = AppState.currentState;
  return state === 'background' || state === 'inactive' ? state : 'active';
}

export const currentAppState = (): AppStateName => (isEnding ? 'background' : deviceState());

/** Reports each change between foreground and background. Returns a function that unsubscribes. */
export function watchAppState(listener: (state: AppStateName) => void): () => void {
  const told = () => listener(currentAppState());
  listeners.add(told);
  return () => void listeners.delete(told);
}

/** Call this before another app is opened for a photo or a file: the app must be there to take it. */
export const stayForAnswer = (): void => {
  isAnswerComing = true;
};

/** Whether the user sees the app in another time zone than the one in which it was started. */
export const isOpenElsewhere = (): boolean => deviceState() === 'active' && !isAnswerComing && isElsewhere();

/** While `work` ends the app, all goes on as in the background: whatever is typed is stored at once. */
export async function whileEnding(work: () => Promise<void>): Promise<void> {
  isEnding = true;
  tell();
  try {
    await work();
  } finally {
    isEnding = false;
    tell();
  }
}
