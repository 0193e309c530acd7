import { dataOrBody } from '@/data/api';

/** Names such as "{{owner}} – note" begin with a dash if the owner has no name. */
export const withoutLeadingDash = (name: string): string => name.replace(/^[\s–-]+/, '').trim();

/** The record that the server has created. Throws if the answer has none. */
export function recordOf<T extends { _id: string }>(answer: T, refusal: string): T {
  const record = dataOrBody<T | null>(answer);
  if (!record?._id) throw new Error(refusal);
  return record;
}
