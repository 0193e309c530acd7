import type { TFunction } from 'i18next';
import type { WorkspaceFilter } from '@/data/api';
import { filterIdentity } from '@/data/workspaces/filters';
import type { TextKey } from '@/i18n';
import { BOTTOM_BAR_PAGES, type BottomBarPageKey } from '@/shell/bottom-bar';
import type { IconName } from '@/ui/icons';

/** Which column of the menu is open; "main" stands for none. */
export type MenuStage = 'main' | 'add' | 'workspace';

export type RadialMenuEntry = {
  key: BottomBarPageKey | 'add';
  icon: IconName;
  labelKey: TextKey;
  stage?: Exclude<MenuStage, 'main'>;
  primary?: boolean;
};

const ADD: RadialMenuEntry = {
  key: 'add',
  icon: 'add',
  labelKey: 'home.nav.add',
  stage: 'add',
  primary: true,
};

/** The pages that the user has chosen, with "add" in their middle. */
export function radialEntries(pages: readonly BottomBarPageKey[]): RadialMenuEntry[] {
  const entries = pages
    .filter((key) => Object.hasOwn(BOTTOM_BAR_PAGES, key))
    .map((key): RadialMenuEntry => {
      const { icon, labelKey } = BOTTOM_BAR_PAGES[key];
      return { key, icon, labelKey, ...(key === 'workspace' && { stage: 'workspace' }) };
    });
  const middle = Math.floor(entries.length / 2);
  return [...entries.slice(0, middle), ADD, ...entries.slice(middle)];
}

export type SubmenuEntry = { key: string; icon: IconName; label: string };

export type AddKey = 'task' | 'note' | 'checklist' | 'reminder';

const ADD_ICONS: Record<AddKey, IconName> = {
  task: 'checkmark-circle-outline',
  note: 'document-text-outline',
  checklist: 'list-outline',
  reminder: 'notifications-outline',
};

export const addEntries = (isSuperAdmin: boolean, t: TFunction) =>
  (Object.keys(ADD_ICONS) as AddKey[])
    .filter((key) => key !== 'note' || isSuperAdmin)
    .map((key) => ({ key, icon: ADD_ICONS[key], label: t(`home.quick.${key}`) }));

/** One's own workspace first, then the companies. */
export const workspaceEntries = (filters: readonly WorkspaceFilter[], t: TFunction) =>
  (['personal', 'company'] as const).flatMap((type) =>
    filters
      .filter((filter) => filter.type === type)
      .map((filter) => ({
        key: filterIdentity(filter),
        icon: type === 'personal' ? ('person-outline' as const) : ('layers-outline' as const),
        label: type === 'personal' ? t('home.nav.personal') : filter.label,
        filter,
      })),
  );
