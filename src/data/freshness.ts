import { now } from '@/platform/clock';

export const CACHE_TTL_MS = Object.freeze({
  app: 120_000,
  projects: 120_000,
  tasks: 60_000,
  notes: 120_000,
  noteDetail: 60_000,
  checklists: 45_000,
  checklistProgress: 30_000,
  assigned: 60_000,
  calendar: 120_000,
  archive: 180_000,
  trash: 180_000,
  workspaceSettings: 300_000,
});

export type CacheDataType = keyof typeof CACHE_TTL_MS;

/** Refreshes that several screens request within this time are merged. */
export const PAGE_REFRESH_DEBOUNCE_MS = 120;

// Writes to these paths don't change the cached content.
const OTHER_FAMILIES =
  /^\/api\/(comments|direct-conversations|notifications|push-devices|mobile|files|upload|reminders|activity|support|share-links|me\/(preferences|resource-views|calendar-feed|project-lock|workspace-card-appearances|legal-consent))(?!\w)/;

export const cacheTtl = (dataType: string = 'app'): number =>
  CACHE_TTL_MS[dataType as CacheDataType] ?? CACHE_TTL_MS.app;

/** Whether less than `duration` has passed. False for times in the future: the clock was set back since. */
export function isWithin(duration: number, since: number, at: number = now()): boolean {
  const age = at - since;
  return age >= 0 && age < duration;
}

export function isFresh(timestamp: unknown, dataType: string = 'app', at: number = now()): boolean {
  return Boolean(timestamp) && isWithin(cacheTtl(dataType), Number(timestamp), at);
}

let lastMutationAt = 0;
let mutations = 0;
let changes = 0;

export const touchesContent = (path: string): boolean => !OTHER_FAMILIES.test(path);

/** Makes every cached copy stale, unless the path is one of `OTHER_FAMILIES`. */
export function markDataMutated(path = ''): void {
  changes += 1;
  if (!touchesContent(path)) return;
  lastMutationAt = now();
  mutations += 1;
}

export function getLastDataMutationAt(): number {
  // After the clock was set back, a time in the future would make every copy stale for hours.
  lastMutationAt = Math.min(lastMutationAt, now());
  return lastMutationAt;
}

/** Counts changes of content. Unlike `getLastDataMutationAt`, it also notices two in one millisecond. */
export const getDataMutationCount = (): number => mutations;

/** Counts all changes, also of `OTHER_FAMILIES`. A read in flight is shared only until the next change. */
export const getChangeCount = (): number => changes;
