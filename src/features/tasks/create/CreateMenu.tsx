import type { Task } from '@/data/records';
import { useTranslation } from '@/i18n';
import { afterMenuClose, type HeaderAction, ResourceHeaderActions } from '@/ui/anchored-actions';
import { useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { LineIcon } from '@/ui/widgets/LineIcon';
import type { CreateMenu as OpenMenu } from '../store/screen-state';
import { useScreen, useTaskScreen } from '../TaskScreenContext';
import type { CreateChoice } from './options';
import { useCreateChoices, useCreateMenu } from './useCreateMenu';

/** The "+" menu of the project or of one task. */
export function CreateMenu() {
  const menu = useScreen((state) => state.createMenuAnchor);
  return menu && <Menu {...menu} />;
}

const TickWithPlus = (props: { size: number; color: string }) => (
  <LineIcon
    {...props}
    box={24}
    lineWidth={1.6}
    path="M20.5 12A8.5 8.5 0 1 0 12 20.5M8 12.3l2.8 2.8 5.4-5.8M18.5 15.5v6M15.5 18.5h6"
  />
);

const ICONS = {
  note: 'document-text-outline',
  checklistItem: TickWithPlus,
  checklist: 'checkbox-outline',
} as const;

function Menu({ task, depth, top, right }: OpenMenu) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useTaskScreen();
  const choices = useCreateChoices(task, depth);
  const { runCreateChoice } = useCreateMenu();
  const close = () => screen.set({ createMenuAnchor: null });

  const lookOf = (choice: CreateChoice, owner?: Task): Omit<HeaderAction, 'key' | 'onPress'> => {
    if (choice === 'link') {
      return {
        title: t('taskLinks.linkExisting'),
        accessibilityLabel: t('taskLinks.accessibility.linkExisting'),
        icon: 'link-outline',
        color: colors.primary,
      };
    }
    if (choice === 'reminder') {
      return { title: t('taskLinks.actions.reminder'), icon: 'alarm-outline', color: colors.primary };
    }
    if (choice !== 'task') {
      const color = choice === 'note' ? colors.primary : colors.success;
      return { title: t(`taskLinks.createMenu.${choice}`), icon: ICONS[choice], color };
    }
    return owner
      ? {
          title: t('taskLinks.createMenu.subtask'),
          icon: 'return-down-forward-outline',
          color: colors.primary,
        }
      : { title: t('taskLinks.createMenu.task'), icon: 'add-circle-outline', color: colors.primary };
  };

  return (
    <ResourceHeaderActions
      visible
      top={top}
      right={right}
      showClose={false}
      actionWidth={170}
      menuLabel={task?.title || t('taskLinks.createMenu.title')}
      onClose={close}
      actions={choices.map((choice) => ({
        key: choice,
        ...lookOf(choice, task),
        onPress: () => {
          hapticFeedback.light();
          close();
          afterMenuClose(() => runCreateChoice(choice, task, depth));
        },
      }))}
    />
  );
}
