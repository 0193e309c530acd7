/*
 * Supplies the content that guides a new account: four ordered steps, a list of features and a
 * list of tips. The steps are computed from home's content and the workspace filters on each call,
 * so their state follows the data and nothing is stored here. Features and tips are constants that
 * carry only the name of a tint, which tintOf turns into a colour and a pale background from the
 * current palette.
 */
import type { Href } from 'expo-router';
import type { WorkspaceFilter } from '@/data/api';
import type { IconName } from '@/ui/icons';
import type { HomeContent } from '../content/home-content';
import type { HomePalette } from '../look/palette';

export type HomeGuideStep = {
  key: 'workspace' | 'project' | 'task' | 'invite';
  icon: IconName;
  path: Href;
  /**
   * Can fall back to false: with the last project gone, the project step is open again. The invite
   * step stays false whatever the data holds.
   */
  isDone: boolean;
};

/** What a new account is led through, in this order. */
export const guideSteps = (
  { projects, tasks }: Pick<HomeContent, 'projects' | 'tasks'>,
  workspaceFilters: readonly WorkspaceFilter[],
): HomeGuideStep[] => [
  {
    key: 'workspace',
    icon: 'business-outline',
    path: '/profile',
    isDone: workspaceFilters.some(({ type }) => type === 'company'),
  },
  { key: 'project', icon: 'folder-open-outline', path: '/projects', isDone: projects.length > 0 },
  { key: 'task', icon: 'checkbox-outline', path: '/projects', isDone: tasks.length > 0 },
  { key: 'invite', icon: 'people-outline', path: '/profile/invitations', isDone: false },
];

type Tint = 'accent' | 'violet' | 'warn' | 'danger';

/**
 * Each tint must be a key of the palette and also have an entry in the background map. For 'warn'
 * the pair is palette.warn and palette.warnSoft.
 */
export const tintOf = (palette: HomePalette, tint: Tint) => ({
  color: palette[tint],
  background: {
    accent: palette.accentTint,
    violet: palette.violetTint,
    warn: palette.warnSoft,
    danger: palette.dangerSoft,
  }[tint],
});

export const FEATURES = [
  { key: 'projects', icon: 'folder-outline', path: '/projects', tint: 'accent' },
  { key: 'notes', icon: 'document-text-outline', path: '/notes', tint: 'violet' },
  { key: 'checklists', icon: 'list-outline', path: '/checklists', tint: 'warn' },
  { key: 'reminders', icon: 'alarm-outline', path: '/reminders', tint: 'danger' },
  { key: 'calendar', icon: 'calendar-outline', path: '/calendar', tint: 'accent' },
  { key: 'team', icon: 'chatbubbles-outline', path: '/profile/friends', tint: 'violet' },
] as const;

export const TIPS = [
  { key: 'tipFab', icon: 'add', tint: 'accent' },
  { key: 'tipQuick', icon: 'sparkles-outline', tint: 'violet' },
  { key: 'tipMenu', icon: 'menu', tint: 'warn' },
] as const;
