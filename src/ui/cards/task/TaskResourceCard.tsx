import { useTranslation } from 'react-i18next';
import { type GestureResponderEvent, StyleSheet, Text, View } from 'react-native';
import type { Task } from '@/data/records';
import type { MenuAction } from '@/ui/action-menu';
import { fonts, useAppTheme } from '@/ui/theme';
import { useCardFooterLabel } from '@/ui/workspace';
import { FolderCardAssignees } from '../assignees/FolderCardAssignees';
import type { AssigneeEntry } from '../assignees/people';
import { CardShell } from '../CardShell';
import { descriptionPreview } from './description-preview';

export type TaskResourceCardProps = {
  item: Task & { name?: string };
  /** Shown only while `assigned` is set. */
  ownerName?: string | null;
  projectName?: string | null;
  scopeLabel?: string | null;
  users?: readonly AssigneeEntry[];
  /** The task belongs to somebody else. */
  assigned?: boolean;
  isSelected?: boolean;
  menuOpen?: boolean;
  /** The last one, with the key "close", closes the menu. */
  actions?: readonly MenuAction[];
  onOpenMenu?: () => void;
  onPress?: (event: GestureResponderEvent) => void;
  onLongPress?: (event: GestureResponderEvent) => void;
};

const CARD_HEIGHT = 174;

export function TaskResourceCard(props: TaskResourceCardProps) {
  const { item, ownerName, projectName, scopeLabel, assigned = true, actions = [] } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const label = useCardFooterLabel(item, assigned ? ownerName : null, scopeLabel);
  const nothingToShow = projectName
    ? t('assignedPage.preview.projectTask', { project: projectName })
    : t('assignedPage.preview.noContent');
  return (
    <CardShell
      variant="project"
      workspace={item.workspaceId}
      fixedHeight={CARD_HEIGHT}
      scopeLabel={label}
      assignedLabel={label}
      assigned={assigned}
      selected={props.isSelected}
      actions={actions}
      menuOpen={!!props.menuOpen}
      onOpenMenu={props.onOpenMenu}
      onPress={props.onPress}
      onLongPress={props.onLongPress}
    >
      <View style={styles.body}>
        <Text numberOfLines={1} style={[styles.title, { color: colors.text }]}>
          {item.title || item.name || t('assignedPage.untitled.task')}
        </Text>
        <Text numberOfLines={3} style={[styles.preview, { color: colors.muted }]}>
          {descriptionPreview(item.description) || nothingToShow}
        </Text>
      </View>
      <FolderCardAssignees
        values={[...(item.assignees ?? []), ...(item.accessUsers ?? [])]}
        users={props.users}
      />
    </CardShell>
  );
}

const styles = StyleSheet.create({
  body: { flex: 1, marginBottom: 22, overflow: 'hidden' },
  title: { marginTop: 1, fontFamily: fonts.bold, fontSize: 15, lineHeight: 20 },
  preview: { marginTop: 7, fontFamily: fonts.regular, fontSize: 12, lineHeight: 18 },
});
