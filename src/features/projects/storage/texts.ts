/*
 * Describes the texts that the shared screen, its search and its actions need, so that they work
 * for both places without knowing which one they show.
 */
import type { ResourceType } from '@/data/records';
import type { ResourceItem } from '@/data/resource-item';
import type { Question } from '@/ui/feedback';

type AlertTexts = { title: string; message: string };
/**
 * A question to confirm a step, together with the alert for when that step fails.
 */
type Step = { question: Question; failure: AlertTexts };

/** What the archive and the trash say, each in its own words. */
export type StoredTexts = {
  title: string;
  empty: string;
  untitled: (type: ResourceType) => string;
  loadFailure: AlertTexts;
  openSearch: string;
  search: { placeholder: string; prompt: string };
  /**
   * The remove label depends on the type, because the archive words it differently for tasks.
   */
  menu: { restore: string; remove: (type: ResourceType) => string; close: string };
  selection: { restore: string; remove: string; close: string };
  restoreFailure: AlertTexts;
  remove: (item: ResourceItem) => Step;
  restoreAll: (items: readonly ResourceItem[]) => Step;
  removeAll: (items: readonly ResourceItem[]) => Step;
};
