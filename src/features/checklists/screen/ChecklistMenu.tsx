import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { referenceId } from '@/data/identity';
import { useReminder } from '@/features/reminders';
import { type TextIn, useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { afterMenuClose, type HeaderAction, ResourceHeaderActions } from '@/ui/anchored-actions';
import { useAppTheme } from '@/ui/theme';
import { useList, useListContext } from '../list/ListContext';
import { actionColors } from './action-colors';
import { useChecklistRemoval } from './useChecklistRemoval';

type Props = {
  visible: boolean;
  hasReminder: boolean;
  onOpen: (sheet: 'settings' | 'share' | 'activity') => void;
  onClose: () => void;
};

const REMINDER_DELAY_MS = 250;

/** The actions for the checklist as a whole. In the trash, only its activity is available. */
export function ChecklistMenu({ visible, hasReminder, onOpen, onClose }: Props) {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const { top } = useSafeAreaInsets();
  const { openReminder } = useReminder();
  const { store, rights, isReadOnly } = useListContext();
  const { busy, archiveChecklist, askToDelete } = useChecklistRemoval(store, rights);
  const id = useList((list) => list.id);
  const record = useList((list) => list.record);
  const own = actionColors(isDark);
  const remind = () =>
    openReminder({
      workspaceId: referenceId(record?.workspaceId),
      source: { type: 'checklist', id: String(id), title: record?.fileName },
    });
  const actions: (Omit<HeaderAction, 'title'> & { key: TextIn<'checklistDetail.actions'> })[] = [
    {
      key: 'reminder',
      icon: hasReminder ? 'alarm' : 'alarm-outline',
      color: hasReminder ? colors.warning : own.reminder,
      visible: rights.edit,
      onPress: () => void after(REMINDER_DELAY_MS, remind),
    },
    {
      key: 'settings',
      icon: 'settings-outline',
      color: colors.text,
      visible: rights.manage,
      onPress: () => onOpen('settings'),
    },
    {
      key: 'share',
      icon: 'share-social-outline',
      color: colors.primary,
      visible: !isReadOnly,
      onPress: () => onOpen('share'),
    },
    { key: 'activity', icon: 'time-outline', color: colors.text, onPress: () => onOpen('activity') },
    {
      key: 'archive',
      icon: 'archive-outline',
      color: own.archive,
      visible: !isReadOnly,
      loading: busy === 'archive',
      disabled: busy !== null,
      onPress: archiveChecklist,
    },
    {
      key: 'delete',
      icon: 'trash-outline',
      color: own.delete,
      visible: !isReadOnly,
      loading: busy === 'delete',
      disabled: busy !== null,
      onPress: askToDelete,
    },
  ];
  return (
    <ResourceHeaderActions
      visible={visible && id !== null}
      top={top + 40}
      actionWidth={190}
      menuLabel={t('checklistDetail.actions.menu')}
      onClose={onClose}
      actions={actions.map((action) => ({
        ...action,
        title: t(`checklistDetail.actions.${action.key}`),
        onPress: () => {
          onClose();
          afterMenuClose(action.onPress);
        },
      }))}
    />
  );
}
