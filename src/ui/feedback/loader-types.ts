/*
 * Gives each type of slow work an icon, a tone and an animation. `LoaderType` is derived from the
 * keys of that table, so a new entry extends the type too.
 */
import type { IconName } from '@/ui/icons';

type LoaderAnimation = 'archive' | 'pulse' | 'fade' | 'spin';

type Look = { icon: IconName; tone: 'primary' | 'success' | 'danger'; animation: LoaderAnimation };

/** What each kind of slow work looks like; its texts are `appLoader.<type>.title` and `.subtitle`. */
export const LOADER_LOOKS = {
  archive: { icon: 'archive-outline', tone: 'primary', animation: 'archive' },
  unarchive: { icon: 'arrow-undo-outline', tone: 'primary', animation: 'pulse' },
  restore: { icon: 'arrow-undo-outline', tone: 'success', animation: 'pulse' },
  delete: { icon: 'trash-outline', tone: 'danger', animation: 'fade' },
  create: { icon: 'add-circle-outline', tone: 'success', animation: 'pulse' },
  save: { icon: 'checkmark-outline', tone: 'success', animation: 'pulse' },
  sync: { icon: 'sync-outline', tone: 'primary', animation: 'spin' },
  upload: { icon: 'cloud-upload-outline', tone: 'primary', animation: 'pulse' },
  loading: { icon: 'hourglass-outline', tone: 'primary', animation: 'pulse' },
} satisfies Record<string, Look>;

/**
 * Works because the table uses `satisfies`: annotated as `Record<string, Look>`, its keys would
 * widen to `string`.
 */
export type LoaderType = keyof typeof LOADER_LOOKS;

/**
 * Looks at own keys only, since an inherited name such as `toString` has no look. An unknown
 * `print` becomes `loading`.
 */
export const knownLoaderType = (type: string): LoaderType =>
  Object.hasOwn(LOADER_LOOKS, type) ? (type as LoaderType) : 'loading';
