import { useUnstableGlobalHref } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { serializeDatabaseRead } from '@/data/database';
import { openAlarms } from '@/data/reminders';
import { isToStartAnew, watchAppState } from '@/platform/app-state';
import { wait } from '@/platform/clock';
import { startAnew } from '@/platform/engine-time-zone';
import { keepRouteForNextStart } from '../pending-route';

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
  const startHere = useEffectEvent(async () => {
    // The user may have left again, or an alarm rings: then at the next return.
    if (!isToStartAnew() || openAlarms.get().count > 0) return;
    await keepRouteForNextStart(route);
    await startAnew();
  });

  useEffect(() => {
    let isStarting = false;
    const start = async () => {
      if (isStarting || !isToStartAnew()) return;
      isStarting = true;
      await allIsStored().catch((error) => console.error(error));
      await startHere().catch((error) => console.error(error));
      isStarting = false;
    };
    return watchAppState(() => void start());
  }, []);
  return null;
}
