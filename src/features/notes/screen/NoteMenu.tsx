import { useRouter } from 'expo-router';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type TextIn, useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { afterMenuClose, type HeaderAction, ResourceHeaderActions } from '@/ui/anchored-actions';
import { useAppTheme } from '@/ui/theme';

const ACTIVITY_DELAY_MS = 300;

type Props = {
  visible: boolean;
  noteId: string;
  title: string;
  mayEdit: boolean;
  mayShare: boolean;
  mayDelete: boolean;
  /** A linked note has no chat of its own: people discuss it in the chat of its project or task. */
  isLinked: boolean;
  busy: 'archive' | 'delete' | null;
  onRemind: () => void;
  onShare: () => void;
  onActivity: () => void;
  onArchive: () => void;
  onDelete: () => void;
  onClose: () => void;
};

/** The actions for the note as a whole. */
export function NoteMenu(props: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { top } = useSafeAreaInsets();
  const router = useRouter();
  const { noteId, title, mayEdit, busy } = props;
  const chat = () =>
    router.push({ pathname: '/chat/[taskId]', params: { taskId: noteId, resourceType: 'note', title } });

  const actions: (Omit<HeaderAction, 'title'> & { key: TextIn<'blankNote.actions'> })[] = [
    {
      key: 'reminder',
      icon: 'alarm-outline',
      color: colors.warning,
      visible: mayEdit,
      accessibilityLabel: t('blankNote.accessibility.addReminder'),
      onPress: props.onRemind,
    },
    {
      key: 'chat',
      icon: 'chatbubble-ellipses-outline',
      color: colors.primary,
      visible: !props.isLinked,
      onPress: chat,
    },
    {
      key: 'share',
      icon: 'share-social-outline',
      color: colors.primary,
      visible: props.mayShare,
      onPress: props.onShare,
    },
    {
      key: 'activity',
      icon: 'time-outline',
      color: colors.text,
      onPress: () => void after(ACTIVITY_DELAY_MS, props.onActivity),
    },
    {
      key: 'archive',
      icon: 'archive-outline',
      color: colors.warning,
      visible: mayEdit,
      loading: busy === 'archive',
      disabled: busy !== null,
      onPress: props.onArchive,
    },
    {
      key: 'delete',
      icon: 'trash-outline',
      color: colors.danger,
      visible: props.mayDelete,
      disabled: busy !== null,
      onPress: props.onDelete,
    },
  ];
  return (
    <ResourceHeaderActions
      visible={props.visible}
      top={top + 40}
      right={10}
      menuLabel={t('blankNote.actions.menu')}
      onClose={props.onClose}
      actions={actions.map((action) => ({
        ...action,
        title: t(`blankNote.actions.${action.key}`),
        onPress: () => {
          props.onClose();
          afterMenuClose(action.onPress);
        },
      }))}
    />
  );
}
