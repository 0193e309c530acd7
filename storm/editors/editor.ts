import type { Act } from '../history/step.ts';

/** What a person did to the text of a record. */
export type Writing = {
  /** The text of the place that was changed: before, as the person saw it, and after. */
  before: string;
  after: string;
  /** The record's fields that are known to have changed by this. */
  fields: Record<string, unknown>;
  /** Fails if the person was told that the change couldn't be saved. */
  saved?: Promise<unknown>;
};

/** What the person wants to write, and a random number that picks where. */
export type Wish = { act: Act; text: string; choice: number };

/** Where a new record belongs, and what it is called until the person names it. */
export type Origin = { name: string; workspaceId: string; projectId?: string; taskId?: string };

/** The screen of one note or checklist. It saves by itself what is written in it. */
export type Editor = {
  /** Resolves when the record is shown as well as the phone can. */
  ready: Promise<unknown>;
  /** The record as the person sees it. */
  shown: () => Record<string, unknown>;
  /** Null until a new record has been saved. */
  id: () => string | null;
  /** Null if the person can't do this now. */
  write: (wish: Wish) => Writing | null;
  close: () => void;
  /** Whether the text still stands in a field, of which a crash takes it. */
  isInField?: (text: string) => boolean;
  isSaved: () => boolean;
  /** How many milliseconds after it was written the app knows of a text. */
  tellsAfter: number;
  /** Whether all is saved without being left. What stands in a field of a list isn't. */
  savesByItself: boolean;
};

export const ignore = (): void => {};
