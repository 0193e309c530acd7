import { currentAppState, watchAppState } from '@/platform/app-state';
import { unless } from '../concurrency/unless';
import { noConnection } from '../connection/exchange';
import { isSilent, subscribeSilence } from '../connection/silence';

/**
 * The outcome of `work`. Throws `NoAnswer` as soon as the server falls silent, or the user leaves the app: it
 * may be killed at any moment then, so an unanswered change must be stored at once.
 */
export const untilLeft = <T>(work: Promise<T>): Promise<T> =>
  unless(work, (giveUp) => {
    const check = () => {
      if (currentAppState() === 'background' || isSilent()) giveUp(noConnection());
    };
    check();
    const stops = [watchAppState(check), subscribeSilence(check)];
    return () => {
      for (const stop of stops) stop();
    };
  });
