import { wait } from '@/platform/clock';

const TRIES = 7;

export function isDatabaseLocked(error: unknown): boolean {
  const message = (error as Error | null)?.message || String(error);
  return /database is locked|SQLITE_BUSY/i.test(message);
}

/** Retries while another connection has locked the file. Each try runs all of `work` again. */
export async function retryDatabaseLock<T>(work: () => Promise<T>, tries = TRIES): Promise<T> {
  for (let attempt = 1; ; attempt += 1) {
    try {
      return await work();
    } catch (error) {
      if (!isDatabaseLocked(error) || attempt >= tries) throw error;
      await wait(Math.min(1000, 100 * 2 ** (attempt - 1)));
    }
  }
}
