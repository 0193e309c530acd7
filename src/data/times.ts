import type { IsoTime } from './records';

/** Null for a missing or invalid time. */
export function dateOf(time: IsoTime | null | undefined): Date | null {
  const date = time ? new Date(time) : null;
  return date && !Number.isNaN(date.getTime()) ? date : null;
}

/** When a record was last changed, in milliseconds. What has no time counts as the oldest. */
export const changedAt = ({ updatedAt, createdAt }: { updatedAt?: IsoTime; createdAt?: IsoTime }): number =>
  Date.parse(updatedAt || createdAt || '') || 0;
