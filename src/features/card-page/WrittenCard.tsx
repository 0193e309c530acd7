import { isOwnedByAnotherUser, ownerDisplayName } from '@/data/people/resource-owner';
import { canDeleteResource, canEditResource } from '@/data/permissions';
import { isPinOf } from '@/data/preferences/resource-pins';
import { resourceScopeLabel } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import { type Selection, useIsSelected, useIsSelecting } from '@/shell/card-list';
import type { MenuAction } from '@/ui/action-menu';
import { ProjectResourceCard } from '@/ui/cards';
import { useAppTheme } from '@/ui/theme';
import { useWorkspace } from '@/ui/workspace';
import type { NoteOrChecklist, WrittenChanges, WrittenKind, WrittenList } from './written-kind';

type Props<T extends NoteOrChecklist> = {
  kind: WrittenKind<T>;
  item: T;
  list: WrittenList<T>;
  changes: WrittenChanges<T>;
  selection: Selection;
  token: string | null | undefined;
  /** The page decides this, since only one card's menu is open at a time. */
  isMenuOpen: boolean;
  onMenu: (isOpen: boolean) => void;
  onPress: () => void;
  onHold: () => void;
  onShare: () => void;
};

/** One note or checklist as a card, with what this user may do to it. */
export function WrittenCard<T extends NoteOrChecklist>(props: Props<T>) {
  const { kind, item, list, changes, selection, onMenu } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { workspaces } = useWorkspace();
  const { users = [], currentUser } = list.data ?? {};
  const id = String(item._id);
  const isActive = list.scope === 'active';
  const isTrash = list.scope === 'trash';
  const [canEdit, canDelete, canShare] = [
    canEditResource(item),
    canDeleteResource(item),
    kind.mayShare(item),
  ];

  const closing = (act: () => void) => () => {
    onMenu(false);
    act();
  };
  const share: MenuAction = {
    key: 'assign',
    variant: 'assign',
    icon: 'share-social-outline',
    color: colors.primary,
    label: t(kind.keys.share),
    onPress: closing(props.onShare),
  };
  const restore: MenuAction = {
    key: 'restore',
    variant: 'restore',
    icon: 'arrow-undo-outline',
    color: colors.success,
    label: t(isTrash ? kind.keys.restore : kind.keys.unarchive),
    onPress: closing(() => changes.restore(item)),
  };
  const remove: MenuAction = {
    key: 'delete',
    variant: 'delete',
    icon: isTrash ? 'trash' : 'trash-outline',
    color: colors.danger,
    label: t(isTrash ? `${kind.texts}.actions.deleteForever` : kind.keys.trash),
    onPress: closing(() => changes.remove(item)),
  };
  const close: MenuAction = {
    key: 'close',
    variant: 'close',
    icon: 'close',
    label: t(kind.keys.close),
    onPress: () => onMenu(false),
  };

  return (
    <ProjectResourceCard
      type={kind.type}
      item={item}
      users={users}
      token={props.token}
      workspaceLabel={resourceScopeLabel(item, workspaces)}
      isAssigned={isOwnedByAnotherUser(item, currentUser)}
      assignedByLabel={ownerDisplayName(item, users, t(`${kind.texts}.contentOwner`))}
      isPinned={isActive && isPinOf(list.pinnedId, id)}
      isSelected={useIsSelected(selection, id)}
      selectionMode={useIsSelecting(selection)}
      menuOpen={props.isMenuOpen}
      onTogglePin={isActive ? () => list.togglePin(item) : undefined}
      onOpenMenu={canEdit || canDelete || canShare ? () => onMenu(true) : undefined}
      onPress={props.onPress}
      onLongPress={props.onHold}
      actions={[
        ...(!isTrash && canShare ? [share] : []),
        ...(!isActive && canEdit ? [restore] : []),
        ...(canDelete ? [remove] : []),
        close,
      ]}
    />
  );
}
