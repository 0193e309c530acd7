import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { SidebarButton } from '@/shell/sidebar';
import { type IconName, Ionicons } from '@/ui/icons';
import { ResourceLinkLabel, type ResourceLinkTarget } from '@/ui/resource-link';
import { fonts, HEADER_ICON_SIZE, useAppTheme } from '@/ui/theme';
import { PageTitle } from '@/ui/widgets';
import { SaveTitleButton, type TitleEditing, TitleField } from './TitleField';

type Props = TitleEditing & {
  /** Null for a checklist that isn't saved yet: it has no actions. */
  checklistId: Id | null;
  canEdit: boolean;
  actionsOpen: boolean;
  onToggleActions: () => void;
  hasReminder?: boolean;
  reminderOverdue?: boolean;
  onReminderPress?: () => void;
  link?: ResourceLinkTarget | null;
  showChat?: boolean;
};

/** The top of a checklist's screen. */
export function ChecklistHeader({ link = null, canEdit, ...props }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.bar, { paddingTop: top, minHeight: 54 + top, backgroundColor: colors.bg }]}>
      <SidebarButton />
      {props.titleEditing ? (
        <View style={styles.editor}>
          <TitleField {...props} />
          <SaveTitleButton {...props} />
        </View>
      ) : (
        <View style={styles.titles}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('checklistDetail.accessibility.editName')}
            aria-valuetext={props.title.trim()}
            disabled={!canEdit}
            onPress={props.onStartTitleEdit}
            style={link ? styles.linkedName : styles.name}
          >
            <PageTitle style={[styles.title, { color: colors.text }]}>
              {props.title.trim() || t('checklistDetail.newChecklist')}
            </PageTitle>
          </Pressable>
          {link && <ResourceLinkLabel {...link} />}
        </View>
      )}
      {!props.titleEditing && props.checklistId && <Actions {...props} checklistId={props.checklistId} />}
    </View>
  );
}

function Actions({ checklistId, title, ...props }: Omit<Props, 'canEdit'> & { checklistId: Id }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
  const { actionsOpen, onReminderPress, showChat = true } = props;
  const openChat = () =>
    router.push({
      pathname: '/chat/[taskId]',
      params: { taskId: checklistId, resourceType: 'checklist', title },
    });
  const button = (icon: IconName, label: string, onPress?: () => void, color = colors.text) => (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={!onPress}
      onPress={onPress}
      style={({ pressed }) => [styles.action, pressed && styles.pressed]}
    >
      <Ionicons name={icon} size={HEADER_ICON_SIZE} color={color} />
    </Pressable>
  );
  return (
    <>
      {props.hasReminder &&
        button(
          'alarm-outline',
          t('checklistDetail.actions.reminder'),
          onReminderPress,
          props.reminderOverdue ? colors.danger : colors.warning,
        )}
      {showChat && button('chatbubble-ellipses-outline', t('checklistDetail.actions.chat'), openChat)}
      {button(
        'ellipsis-vertical',
        t(`checklistDetail.accessibility.${actionsOpen ? 'closeActions' : 'openActions'}`),
        props.onToggleActions,
        // The open menu has a close button of its own here.
        actionsOpen ? 'transparent' : colors.text,
      )}
    </>
  );
}

const styles = StyleSheet.create({
  bar: { zIndex: 2, paddingHorizontal: 8, flexDirection: 'row', alignItems: 'center', gap: 4 },
  titles: { flex: 1, minWidth: 0, paddingHorizontal: 4, justifyContent: 'center' },
  name: { minHeight: 42, justifyContent: 'center' },
  linkedName: { minHeight: 26, alignSelf: 'flex-start', maxWidth: '100%', justifyContent: 'center' },
  title: { fontFamily: fonts.bold, fontSize: 19, lineHeight: 24 },
  editor: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 6 },
  action: { width: 42, height: 42, borderRadius: 21, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
