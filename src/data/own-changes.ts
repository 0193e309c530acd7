/**
 * The list as it is `now`, with what was added and removed here between `before` and `after`. For lists that
 * are saved as a whole, such as people or their rights: others may have changed them since `before` was read.
 */
export function withOwnChanges<T extends string>(
  before: readonly T[],
  after: readonly T[],
  now: readonly T[],
): T[] {
  const kept = now.filter((entry) => after.includes(entry) || !before.includes(entry));
  return [...kept, ...after.filter((entry) => !before.includes(entry) && !now.includes(entry))];
}
