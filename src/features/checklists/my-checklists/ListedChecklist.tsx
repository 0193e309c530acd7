/*
 * Turns one checklist into a card and works out which menu actions fit the viewer's rights and the
 * shown scope. Rights come from the record, the scope and pin from the list, and the selected
 * state from the shared selection. Actions that change the checklist go to `changes`, while
 * opening, holding and sharing are left to the parent, which also owns the open menu.
 */
import { canAssignResource, canDeleteResource, canEditResource } from '@/data/permissions';
import type { Checklist } from '@/data/records';
import { isOwnedByAnotherUser, ownerDisplayName } from '@/data/resource-owner';
import { isPinOf } from '@/data/resource-pins';
import { resourceScopeLabel } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import { type Selection, useIsSelected, useIsSelecting } from '@/shell/card-list';
import type { MenuAction } from '@/ui/action-menu';
import { ProjectResourceCard } from '@/ui/cards';
import { useAppTheme } from '@/ui/theme';
import { useWorkspace } from '@/ui/workspace';
import type { ChecklistChanges } from './useChecklistChanges';
import type { ChecklistList } from './useChecklistList';

type Props = {
  checklist: Checklist;
  list: ChecklistList;
  changes: ChecklistChanges;
  selection: Selection;
  token: string | null | undefined;
  /** One menu is open at a time. */
  isMenuOpen: boolean;
  /**
   * The parent keeps the open state, so this card only asks for a change.
   */
  onMenu: (isOpen: boolean) => void;
  onPress: () => void;
  onHold: () => void;
  onShare: () => void;
};

/** One checklist as a card, with what this user may do to it. */
export function ListedChecklist(props: Props) {
  const { checklist, list, changes, selection, token, onMenu } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { workspaces } = useWorkspace();
  // Until the list has data there are no users and no current user, and the card is drawn without
  // them.
  const { users = [], currentUser } = list.data ?? {};
  // Pins and selection are looked up by this string form of the id.
  const id = String(checklist._id);
  const isActive = list.scope === 'active';
  const isTrash = list.scope === 'trash';
  // The names on the left follow the order of the functions on the right, so a new right has to be
  // added at the same place in both.
  const [canEdit, canDelete, canAssign] = [canEditResource, canDeleteResource, canAssignResource].map((may) =>
    may(checklist),
  );
  // Wraps an action so that the menu closes before it runs. A confirmation or the share view then
  // doesn't open behind a menu that is still marked as open.
  const closing = (act: () => void) => () => {
    onMenu(false);
    act();
  };
  // Each pair says whether an action is offered and what it is; the order here is the order in the
  // menu. With all rights, an active checklist gets assign, delete and close, an archived one
  // assign, restore, delete and close, and one in the trash restore, delete and close.
  const offered: [boolean | undefined, MenuAction][] = [
    [
      !isTrash && canAssign,
      {
        key: 'assign',
        variant: 'assign',
        icon: 'share-social-outline',
        color: colors.primary,
        label: t('projectCard.actions.assign'),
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
        label: t('checklists.actions.restore'),
        onPress: closing(() => changes.restore(checklist)),
      },
    ],
    [
      canDelete,
      {
        key: 'delete',
        variant: 'delete',
        icon: isTrash ? 'trash' : 'trash-outline',
        color: colors.danger,
        label: t(`checklists.actions.${isTrash ? 'deleteForever' : 'moveToTrash'}`),
        onPress: closing(() => changes.remove(checklist)),
      },
    ],
    [
      true,
      {
        key: 'close',
        variant: 'close',
        icon: 'close',
        label: t('projectCard.actions.close'),
        // Closing is all this action does, so it needs no `closing` around it.
        onPress: () => onMenu(false),
      },
    ],
  ];
  // The two selection hooks among the props run on each render, so no early return may be put
  // above this one. The menu can be opened only with at least one right, since its close action
  // alone would be of no use.
  return (
    <ProjectResourceCard
      type="checklist"
      item={checklist}
      users={users}
      token={token}
      workspaceLabel={resourceScopeLabel(checklist, workspaces)}
      isAssigned={isOwnedByAnotherUser(checklist, currentUser)}
      assignedByLabel={ownerDisplayName(checklist, users, t('checklists.contentOwner'))}
      isPinned={isActive && isPinOf(list.pinnedId, id)}
      isSelected={useIsSelected(selection, id)}
      selectionMode={useIsSelecting(selection)}
      menuOpen={props.isMenuOpen}
      onTogglePin={isActive ? () => list.togglePin(checklist) : undefined}
      onOpenMenu={canEdit || canDelete || canAssign ? () => onMenu(true) : undefined}
      onPress={props.onPress}
      onLongPress={props.onHold}
      actions={offered.filter(([isOffered]) => isOffered).map(([, action]) => action)}
    />
  );
}
