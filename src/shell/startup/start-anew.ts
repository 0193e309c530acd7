import { serializeDatabaseRead } from '@/data/database';
import { isToStartAnew, watchAppState } from '@/platform/app-state';
import { wait } from '@/platform/clock';
import { startAnew } from '@/platform/engine-time-zone';

/** Waits for what is being written. A change may only then reach the database, so it is asked more than once. */
async function allIsStored(): Promise<void> {
  for (let round = 0; round < 3; round += 1) {
    await wait(200);
    await serializeDatabaseRead((database) => database.first('SELECT 1'));
  }
}

/** After a journey, the app starts anew when it is opened: its dates would still be those of the old time zone. */
export function startAnewElsewhere(): void {
  let isStarting = false;
  watchAppState(() => {
    if (isStarting || !isToStartAnew()) return;
    isStarting = true;
    allIsStored()
      .catch((error) => console.error(error))
      // The user may have left again: then at the next return.
      .then(() => (isToStartAnew() ? startAnew() : undefined))
      .catch((error) => console.error(error))
      .then(() => {
        isStarting = false;
      });
  });
}
