import { useTranslation } from 'react-i18next';
import type { GestureResponderEvent } from 'react-native';
import type { Checklist, Note } from '@/data/records';
import type { MenuAction } from '@/ui/action-menu';
import { useSortableCell } from '@/ui/masonry';
import { useAppTheme } from '@/ui/theme';
import { useCardFooterLabel } from '@/ui/workspace';
import type { AssigneeEntry } from '../assignees/people';
import { CardFooter } from '../CardFooter';
import { CardShell } from '../CardShell';
import { ChecklistBody } from './ChecklistBody';
import { NoteBody } from './NoteBody';
import { createStyles } from './styles';

export type ProjectResourceCardProps = {
  item: (Note | Checklist) & { resourceType?: string };
  /** Needed for items without a `resourceType`. Anything but a note is drawn as a checklist. */
  type?: string;
  /** The access token for stored images. */
  token?: string | null;
  workspaceLabel?: string | null;
  /** The item belongs to somebody else. */
  isAssigned?: boolean;
  assignedByLabel?: string | null;
  isPinned?: boolean;
  isSelected?: boolean;
  selectionMode?: boolean;
  menuOpen?: boolean;
  /** The last one, with the key "close", closes the menu. */
  actions?: readonly MenuAction[];
  onPress?: (event: GestureResponderEvent) => void;
  onLongPress?: (event: GestureResponderEvent) => void;
  onOpenMenu?: () => void;
  onTogglePin?: () => void;
  users?: readonly AssigneeEntry[];
};

export function ProjectResourceCard(props: ProjectResourceCardProps) {
  const { item, token, isPinned = false, onTogglePin, actions = [] } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const grows = !!useSortableCell();
  const footerLabel = useCardFooterLabel(item, props.assignedByLabel, props.workspaceLabel);
  const styles = createStyles(colors);
  const type = props.type ?? item.resourceType;
  const isNote = type === 'note';
  const people = isNote ? (item as Note).sharedWith : (item as Checklist).assignees;

  const pin: MenuAction | null = onTogglePin
    ? {
        key: 'pin',
        icon: isPinned ? 'star' : 'star-outline',
        label: t(`taskCard.actions.${isPinned ? 'unpin' : 'pin'}`),
        color: colors.text,
        onPress: onTogglePin,
      }
    : null;

  return (
    <CardShell
      variant={isNote ? 'note' : 'checklist'}
      workspace={item.workspaceId}
      assigned={props.isAssigned}
      pinned={isPinned}
      onTogglePin={onTogglePin}
      selected={props.isSelected}
      selectionMode={props.selectionMode}
      actions={pin ? [pin, ...actions] : actions}
      menuOpen={!!props.menuOpen}
      onOpenMenu={props.onOpenMenu}
      onPress={props.onPress}
      onLongPress={props.onLongPress}
    >
      {isNote ? (
        <NoteBody note={item as Note} token={token} grows={grows} styles={styles} />
      ) : (
        <ChecklistBody checklist={item as Checklist} token={token} grows={grows} styles={styles} />
      )}
      <CardFooter
        label={footerLabel}
        color={colors.muted}
        people={[...(people ?? []), ...(item.accessUsers ?? [])]}
        users={props.users}
      />
    </CardShell>
  );
}
