/*
 * Keeps one card view per user in the device's key-value store, on top of the shared preference
 * store. Values are checked on both ways: an unknown one is ignored when set and counts as no
 * choice when read.
 */
import { keyValueStore } from '@/platform/storage/key-value-store';
import { userIdOf } from '../identity';
import { createPreferenceStore } from './preference-store';

/** What a project card shows below its title. */
export const PROJECT_CARD_VIEWS = Object.freeze({
  TITLE: 'title',
  PREVIEW: 'preview',
  SUMMARY: 'summary',
} as const);
export type ProjectCardView = (typeof PROJECT_CARD_VIEWS)[keyof typeof PROJECT_CARD_VIEWS];

const PREFIX = '@vemra/project-card-view:';
/**
 * Typed as unknown so that includes accepts whatever was found in storage.
 */
const VIEWS: readonly unknown[] = Object.values(PROJECT_CARD_VIEWS);
const isView = (value: unknown): value is ProjectCardView => VIEWS.includes(value);

export const projectCardViewStore = createPreferenceStore<ProjectCardView | null>({
  // For an empty key the store neither reads nor writes, so the choice then stays in memory.
  userKeyOf: (user) => userIdOf(user).trim(),
  empty: null,
  read: async (userId) => {
    const stored = await keyValueStore.get(PREFIX + userId);
    return isView(stored) ? stored : null;
  },
  write: async (userId, view) => {
    if (view) await keyValueStore.set(PREFIX + userId, view);
  },
});

/** The signed-in user's choice, or null when there is none. */
export const loadProjectCardView = (): Promise<ProjectCardView | null> => projectCardViewStore.load();

export async function setProjectCardView(view: ProjectCardView): Promise<void> {
  if (isView(view)) await projectCardViewStore.change(() => view);
}
