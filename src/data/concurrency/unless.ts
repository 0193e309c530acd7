/**
 * The outcome of `work`, unless `watch` calls `giveUp` first. The work itself goes on. `watch` returns a
 * function that stops it.
 */
export async function unless<T>(
  work: Promise<T>,
  watch: (giveUp: (reason: Error) => void) => () => void,
): Promise<T> {
  let stop = () => {};
  const givenUp = new Promise<never>((_, reject) => {
    stop = watch(reject);
  });
  try {
    return await Promise.race([work, givenUp]);
  } finally {
    stop();
  }
}
