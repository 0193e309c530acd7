import { wait } from '@/platform/clock';
import { QueueRefusal } from './ledger/refusal';

const TRIES = 4;
const PAUSE_MS = 1000;

/**
 * Retries a write that fails, perhaps only for a moment. If the user had to repeat the change, it would get a
 * new key, and the server might carry it out twice.
 */
export async function insistently(work: () => Promise<void>): Promise<void> {
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await work();
    } catch (error) {
      if (error instanceof QueueRefusal || attempt === TRIES) throw error;
      await wait(PAUSE_MS);
    }
  }
}
