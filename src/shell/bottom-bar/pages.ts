import { ownEntry } from '@/data/own-entry';
import type { TextKey } from '@/i18n';
import type { IconName } from '@/ui/icons';

export const BOTTOM_BAR_SCREENS = { HOME: 'home', ALL_NOTES: 'allNotes' } as const;
export type BottomBarScreen = (typeof BOTTOM_BAR_SCREENS)[keyof typeof BOTTOM_BAR_SCREENS];

type Page = { icon: IconName; activeIcon: IconName; labelKey: TextKey };

const page = (icon: string, labelKey: TextKey): Page => ({
  icon: `${icon}-outline` as IconName,
  activeIcon: icon as IconName,
  labelKey,
});

export const BOTTOM_BAR_PAGES = {
  workspace: page('layers', 'home.nav.workspace'),
  search: page('search', 'workspaceProjects.nav.search'),
  all: page('grid', 'sidebar.general'),
  home: page('today', 'sidebar.today'),
  messages: page('chatbubbles', 'sidebar.messages'),
  assigned: page('people', 'sidebar.assigned'),
  calendar: page('calendar', 'sidebar.calendar'),
  reminders: page('alarm', 'sidebar.reminders'),
  notifications: page('notifications', 'sidebar.notifications'),
  notes: page('document-text', 'sidebar.notes'),
  checklists: page('checkbox', 'sidebar.checklists'),
  archive: page('archive', 'sidebar.archive'),
  trash: page('trash', 'sidebar.trash'),
};

export type BottomBarPageKey = keyof typeof BOTTOM_BAR_PAGES;

const COMMON_PAGES: BottomBarPageKey[] = [
  'workspace',
  'search',
  'messages',
  'assigned',
  'calendar',
  'reminders',
  'notifications',
  'notes',
  'checklists',
  'archive',
  'trash',
];

type BarRules = { available: BottomBarPageKey[]; defaults: BottomBarPageKey[]; max: number };

/** Each bar can have a button for the other bar's screen, but not for its own. */
export const BOTTOM_BAR_CONFIG: Record<BottomBarScreen, BarRules> = {
  home: {
    available: ['all', ...COMMON_PAGES],
    defaults: ['workspace', 'search', 'all', 'assigned'],
    max: 4,
  },
  allNotes: {
    available: ['home', ...COMMON_PAGES],
    defaults: ['workspace', 'messages', 'assigned', 'search'],
    max: 5,
  },
};

export const BOTTOM_BAR_MIN = 1;

/** The list as its bar can show it, or null when nothing usable is in it. */
export function sanitizeBottomBarItems(screen: BottomBarScreen, items: unknown): BottomBarPageKey[] | null {
  const rules = ownEntry(BOTTOM_BAR_CONFIG, screen);
  if (!rules || !Array.isArray(items)) return null;
  const usable = [...new Set(items)].filter((key) => rules.available.includes(key)).slice(0, rules.max);
  return usable.length >= BOTTOM_BAR_MIN ? usable : null;
}
