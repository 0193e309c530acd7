import { watchAppState } from '@/platform/app-state';
import { cameBackAt, watchComingBack } from '../connection/coming-back';
import { subscribeSignIns } from '../session';
import { loadProjectLock } from './load';
import { currentLock } from './user-lock';
import { endVisit } from './visit';

/** Keeps the lock's state up to date, and locks all projects again when the user leaves the app. */
export function watchProjectLock(): () => void {
  const readAgain = () => void loadProjectLock({ force: true });
  const stops = [
    subscribeSignIns(readAgain),
    watchAppState((state) => {
      if (state === 'background') endVisit();
    }),
    watchComingBack(readAgain, () => currentLock().readAt < cameBackAt()),
  ];
  readAgain();
  return () => {
    for (const stop of stops) stop();
  };
}
