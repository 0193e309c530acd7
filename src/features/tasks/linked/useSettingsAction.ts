/*
 * Gives a linked checklist's row one action, which puts the checklist into the screen state as the
 * settings target.
 */
import { useTranslation } from '@/i18n';
import type { SwipeAction } from '@/ui/swipe-row';
import { useAppTheme } from '@/ui/theme';
import type { LinkedResourceEntry } from '../rules/linked-entries';
import { useTaskScreen } from '../TaskScreenContext';

type Action = SwipeAction & { onPress: () => void };

/** Opens the settings of a linked checklist. */
export function useSettingsAction({ type, item }: LinkedResourceEntry): Action[] {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useTaskScreen();
  // This check stays below the hooks: React needs the same hook calls on each render, whatever the
  // type.
  if (type !== 'checklist') return [];
  return [
    {
      key: 'settings',
      icon: 'settings-outline',
      label: t('checklistDetail.actions.settings'),
      color: colors.text,
      onPress: () => screen.set({ checklistSettingsTarget: item }),
    },
  ];
}
