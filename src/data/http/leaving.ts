import { currentAppState, watchAppState } from '@/platform/app-state';
import { noConnection } from '../connection/exchange';

/**
 * The outcome of `work`, unless the user leaves the app before: it may be ended at any moment then, and
 * what has had no answer must be stored by that time.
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
