import { canDeleteResource, canEditResource, canShareResource } from '@/data/permissions';
import type { Note } from '@/data/records';
import { isOwnedByAnotherUser, ownerDisplayName } from '@/data/resource-owner';
import { isPinOf } from '@/data/resource-pins';
import { resourceScopeLabel } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import { type Selection, useIsSelected, useIsSelecting } from '@/shell/card-list';
import type { MenuAction } from '@/ui/action-menu';
import { ProjectResourceCard } from '@/ui/cards';
import { useAppTheme } from '@/ui/theme';
import { useWorkspace } from '@/ui/workspace';
import type { NoteChanges } from './useNoteChanges';
import type { NoteList } from './useNoteList';

type Props = {
  note: Note;
  list: NoteList;
  changes: NoteChanges;
  selection: Selection;
  token: string | null | undefined;
  /** One menu is open at a time. */
  isMenuOpen: boolean;
  onMenu: (isOpen: boolean) => void;
  onPress: () => void;
  onHold: () => void;
  onShare: () => void;
};

/** One note as a card, with what this user may do to it. */
export function ListedNote(props: Props) {
  const { note, list, changes, selection, token, onMenu } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { workspaces } = useWorkspace();
  const { users = [], currentUser } = list.data ?? {};
  const id = String(note._id);
  const isActive = list.scope === 'active';
  const isTrash = list.scope === 'trash';
  const [canEdit, canDelete, canShare] = [canEditResource, canDeleteResource, canShareResource].map((may) =>
    may(note),
  );
  const closing = (act: () => void) => () => {
    onMenu(false);
    act();
  };
  const offered: [boolean | undefined, MenuAction][] = [
    [
      !isTrash && canShare,
      {
        key: 'assign',
        variant: 'assign',
        icon: 'share-social-outline',
        color: colors.primary,
        label: t('notesPage.actions.assign'),
        onPress: closing(props.onShare),
      },
    ],
    [
      !isActive && canEdit,
      {
        key: 'restore',
        variant: 'restore',
        icon: 'arrow-undo-outline',
        color: colors.success,
        label: t(`notesPage.actions.${isTrash ? 'restoreNote' : 'unarchiveNote'}`),
        onPress: closing(() => changes.restore(note)),
      },
    ],
    [
      canDelete,
      {
        key: 'delete',
        variant: 'delete',
        icon: isTrash ? 'trash' : 'trash-outline',
        color: colors.danger,
        label: t(`notesPage.actions.${isTrash ? 'deleteForever' : 'delete'}`),
        onPress: closing(() => changes.remove(note)),
      },
    ],
    [
      true,
      {
        key: 'close',
        variant: 'close',
        icon: 'close',
        label: t('notesPage.actions.closeMenu'),
        onPress: () => onMenu(false),
      },
    ],
  ];
  return (
    <ProjectResourceCard
      type="note"
      item={note}
      users={users}
      token={token}
      workspaceLabel={resourceScopeLabel(note, workspaces)}
      isAssigned={isOwnedByAnotherUser(note, currentUser)}
      assignedByLabel={ownerDisplayName(note, users, t('notesPage.contentOwner'))}
      isPinned={isActive && isPinOf(list.pinnedId, id)}
      isSelected={useIsSelected(selection, id)}
      selectionMode={useIsSelecting(selection)}
      menuOpen={props.isMenuOpen}
      onTogglePin={isActive ? () => list.togglePin(note) : undefined}
      onOpenMenu={canEdit || canDelete || canShare ? () => onMenu(true) : undefined}
      onPress={props.onPress}
      onLongPress={props.onHold}
      actions={offered.filter(([isOffered]) => isOffered).map(([, action]) => action)}
    />
  );
}
