import type { Fields } from './operation';

/** What people write, and editors save together whichever part of it was changed. */
const WRITTEN = ['name', 'title', 'description', 'richContent', 'drawingData', 'images', 'fileName', 'items'];

/** An edit with the copy of the record that it was made on. */
export type Edit = { fields: Fields; base: Fields | null };

const isSame = (one: unknown, other: unknown) => JSON.stringify(one ?? '') === JSON.stringify(other ?? '');

/** Whether a save only sends a field along as it found it. */
export const onlyRepeats = ({ fields, base }: Edit, name: string): boolean =>
  WRITTEN.includes(name) && (base === null || isSame(fields[name], base[name]));

/**
 * Whether a later edit takes the place of an undecided one's field. Repeating the server's text doesn't:
 * what the person wrote would be gone without their having been asked.
 */
export const replaces = (later: Edit, undecided: Fields, name: string): boolean =>
  name in later.fields && (isSame(later.fields[name], undecided[name]) || !onlyRepeats(later, name));
