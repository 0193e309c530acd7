import { after } from '@/platform/clock';

/** The outcome of `work`. If it takes longer than `ms`, `begin` is called, and can ask whether it still does. */
export async function ifSlow<T>(
  work: Promise<T>,
  ms: number,
  begin: (isWaiting: () => boolean) => void,
): Promise<T> {
  let isWaiting = true;
  const stop = after(ms, () => begin(() => isWaiting));
  try {
    return await work;
  } finally {
    isWaiting = false;
    stop();
  }
}
