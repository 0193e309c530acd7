/** A value that outlives a reload of the module that made it, as happens while developing. */
export function processState<T>(name: string, make: () => T): T {
  const holder = globalThis as unknown as Record<symbol, T | undefined>;
  const key = Symbol.for(name);
  holder[key] ??= make();
  return holder[key];
}
