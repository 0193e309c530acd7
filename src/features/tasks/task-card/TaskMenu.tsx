import type { Task } from '@/data/records';
import { useAppLanguage, useTranslation } from '@/i18n';
import { afterMenuClose, type MenuPosition, ResourceHeaderActions } from '@/ui/anchored-actions';
import { useToday } from '@/ui/hooks/useToday';
import { useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { type TaskMenuHandlers, taskMenuEntries } from './menu-entries';

type Props = TaskMenuHandlers & {
  task: Task;
  place: MenuPosition;
  unseenActivityCount: number;
  onClose: () => void;
};

const WIDTH = 170;

/** The menu of a task's actions, beside the button that was pressed. */
export function TaskMenu({ task, place, unseenActivityCount, onClose, ...handlers }: Props) {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const { colors, isDark } = useAppTheme();
  const today = useToday();
  const surroundings = { t, language, colors, isDark, today, unseenActivityCount };
  const entries = taskMenuEntries(task, handlers, surroundings);
  return (
    <ResourceHeaderActions
      visible
      {...place}
      showClose={false}
      actionWidth={WIDTH}
      menuLabel={t('taskCard.actions.menu')}
      onClose={onClose}
      actions={entries.map((entry) => ({
        ...entry,
        onPress: () => {
          hapticFeedback.light();
          onClose();
          afterMenuClose(entry.onPress);
        },
      }))}
    />
  );
}
