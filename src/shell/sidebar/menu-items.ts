import type { IconName } from '@/ui/icons';
import type { SidebarCounts } from './counts';

export type SidebarMenuItem = {
  href: string;
  labelKey: string;
  /** Shown when the key has no text. */
  fallbackLabel?: string;
  countKey?: keyof SidebarCounts;
  icon: IconName;
  activeIcon: IconName;
};

export const MENU_ITEMS: SidebarMenuItem[] = [
  {
    href: '/assigned',
    labelKey: 'sidebar.assigned',
    countKey: 'assigned',
    icon: 'people-outline',
    activeIcon: 'people',
  },
  { href: '/calendar', labelKey: 'sidebar.calendar', icon: 'calendar-outline', activeIcon: 'calendar' },
  {
    href: '/reminders',
    labelKey: 'sidebar.reminders',
    fallbackLabel: 'Hatırlatıcılar',
    icon: 'alarm-outline',
    activeIcon: 'alarm',
  },
  {
    href: '/messages',
    labelKey: 'sidebar.messages',
    countKey: 'messages',
    icon: 'chatbubbles-outline',
    activeIcon: 'chatbubbles',
  },
  {
    href: '/archive',
    labelKey: 'sidebar.archive',
    countKey: 'archive',
    icon: 'archive-outline',
    activeIcon: 'archive',
  },
  { href: '/trash', labelKey: 'sidebar.trash', icon: 'trash-outline', activeIcon: 'trash' },
];
