import { currentAppState, watchAppState } from '@/platform/app-state';
import { noConnection } from '../connection/exchange';

/**
 * The outcome of `work`. Throws `NoAnswer` as soon as the user leaves the app: the app may be killed at any
 * moment then, so an unanswered change must be stored at once.
 */
export async function untilLeft<T>(work: Promise<T>): Promise<T> {
  let stop = () => {};
  const left = new Promise<never>((_, reject) => {
    const check = (state: string) => state === 'background' && reject(noConnection());
    stop = watchAppState(check);
    check(currentAppState());
  });
  try {
    return await Promise.race([work, left]);
  } finally {
    stop();
  }
}
