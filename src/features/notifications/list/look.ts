/*
 * Gives each category its icon and its colours for light and dark mode. Both tables are typed as
 * records over all categories, so a new category doesn't compile until it has an entry in each.
 */
import type { IconName } from '@/ui/icons';
import type { NotificationCategory } from './category';

export const CATEGORY_ICONS: Record<NotificationCategory, IconName> = {
  task: 'checkmark-circle-outline',
  project: 'folder-open-outline',
  note: 'document-text-outline',
  checklist: 'checkbox-outline',
  message: 'chatbubble-ellipses-outline',
  reminder: 'alarm-outline',
  invitation: 'mail-unread-outline',
  other: 'notifications-outline',
};

/** `tint` is a background, `ink` the colour of the text on it. */
export type Tone = { accent: string; tint: string; ink: string };

/**
 * Each pair is the tint, then the ink. The accent is the same in both modes.
 */
const tone = (accent: string, light: [string, string], dark: [string, string]) => ({
  light: { accent, tint: light[0], ink: light[1] },
  dark: { accent, tint: dark[0], ink: dark[1] },
});

/**
 * The dark tints are the accent made translucent, so both must change together: `#C9794F` is
 * 201,121,79 in the `rgba` beside it.
 */
const TONES: Record<NotificationCategory, { light: Tone; dark: Tone }> = {
  task: tone('#C9794F', ['#F8E6DA', '#8A4A2B'], ['rgba(201,121,79,0.16)', '#E8B095']),
  project: tone('#C79A3A', ['#F6EBCF', '#7A5A18'], ['rgba(199,154,58,0.16)', '#E6C67F']),
  note: tone('#8C9A5B', ['#EBEEDB', '#556030'], ['rgba(140,154,91,0.18)', '#BFCB8E']),
  checklist: tone('#B7666A', ['#F5E0DF', '#7F3E42'], ['rgba(183,102,106,0.18)', '#E0A3A6']),
  message: tone('#9A7092', ['#EEE3EC', '#66455F'], ['rgba(154,112,146,0.18)', '#CDA7C5']),
  reminder: tone('#D08A3C', ['#F9E5CC', '#8A5419'], ['rgba(208,138,60,0.16)', '#EDB77A']),
  invitation: tone('#9C7B5E', ['#EEE5DB', '#664B35'], ['rgba(156,123,94,0.18)', '#CFB295']),
  other: tone('#8E8A80', ['#ECEAE5', '#5C5850'], ['rgba(142,138,128,0.18)', '#BDB8AE']),
};

/**
 * The tones are built once, so the same arguments give the same object each time, which keeps
 * comparisons by identity stable.
 */
export const toneOf = (category: NotificationCategory, isDark: boolean): Tone =>
  TONES[category][isDark ? 'dark' : 'light'];
