import { usePathname, useUnstableGlobalHref } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { serializeDatabaseRead } from '@/data/database';
import { isOpenElsewhere, watchAppState, whileEnding } from '@/platform/app-state';
import { wait } from '@/platform/clock';
import { startAnew } from '@/platform/engine-time-zone';
import { startAt } from '../pending-route';
import { isSignInPath } from '../sign-in-paths';

/** Waits for what is being written. A change may only then reach the database, so it is asked more than once. */
async function allIsStored(): Promise<void> {
  for (let round = 0; round < 3; round += 1) {
    await wait(200);
    await serializeDatabaseRead((database) => database.first('SELECT 1'));
  }
}

/** After a journey, the app starts anew when it is opened: its dates would still be those of the old time zone. */
export function StartAnewElsewhere() {
  const route = useUnstableGlobalHref();
  const isSigningIn = isSignInPath(usePathname());
  const startHere = useEffectEvent(() => startAt(route, startAnew));

  useEffect(() => {
    // What is typed there isn't stored, and a tapped notification opens its page only afterwards.
    if (isSigningIn) return;
    const end = async () => {
      await allIsStored().catch((error) => console.error(error));
      // The user may have left again.
      if (isOpenElsewhere()) await startHere();
    };
    let isStarting = false;
    const start = async () => {
      if (isStarting || !isOpenElsewhere()) return;
      isStarting = true;
      await whileEnding(end).catch((error) => console.error(error));
      isStarting = false;
    };
    // The app may have been opened already: an alarm had started it before.
    void start();
    return watchAppState(start);
  }, [isSigningIn]);
  return null;
}
