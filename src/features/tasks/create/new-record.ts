import { dataOrBody } from '@/data/api';

/** A name made of its owner's begins with a dash where the owner has none. */
export const withoutLeadingDash = (name: string): string => name.replace(/^[\s–-]+/, '').trim();

/** What the server has made; an answer without a record is a failure. */
export function recordOf<T extends { _id: string }>(answer: T, refusal: string): T {
  const record = dataOrBody<T | null>(answer);
  if (!record?._id) throw new Error(refusal);
  return record;
}
