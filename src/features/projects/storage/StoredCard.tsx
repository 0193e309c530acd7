/*
 * Draws one card of the archive or the trash and decides what a press on it does. The item's type
 * picks the card: projects get callbacks for their own menu, while notes, checklists and tasks get
 * a ready list of menu entries. Which card has its menu open is kept in the shared stored state as
 * one key, so opening a menu replaces the one before. The opening logic is a hook of its own,
 * because the screen's search opens items in the same way.
 */
import { useRouter } from 'expo-router';
import { canDeleteResource, canEditResource } from '@/data/permissions';
import type { Id } from '@/data/records';
import { type ResourceItem, resourceKey } from '@/data/resource-item';
import { type LinkedPreview, orderedTaskPreviews, resourceScopeLabel } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import type { AppRoute } from '@/shell/app-route';
import { useIsSelected, useIsSelecting } from '@/shell/card-list';
import type { MenuAction } from '@/ui/action-menu';
import { ProjectCard, ProjectResourceCard, TaskResourceCard } from '@/ui/cards';
import { useAppTheme } from '@/ui/theme';
import { useWorkspace } from '@/ui/workspace';
import type { StoredTexts } from './texts';
import type { StoredActions } from './useStoredActions';
import type { Place, StoredItems } from './useStoredItems';

type Props = {
  item: ResourceItem;
  /** The notes and checklists of each project. */
  linked: ReadonlyMap<Id, LinkedPreview[]>;
  stored: StoredItems;
  actions: StoredActions;
  texts: StoredTexts;
  token: string | null;
};

export function StoredCard({ item, linked, stored, actions, texts, token }: Props) {
  const { t } = useTranslation();
  const { selection, list, place, openMenuKey, setOpenMenuKey, toggle } = stored;
  const { workspaces } = useWorkspace();
  const menu = useMenu(item, actions, texts, () => setOpenMenuKey(''));
  const open = useOpenItem(stored);
  const key = resourceKey(item);
  const isSelecting = useIsSelecting(selection);
  const [canEdit, canDelete] = [canEditResource(item), canDeleteResource(item)];
  const scope = resourceScopeLabel(item, workspaces);

  const card = {
    users: list.data?.users ?? [],
    isSelected: useIsSelected(selection, key),
    selectionMode: isSelecting,
    // The selection is read at the moment of the press. While it is active a press adds or removes
    // the card, otherwise it opens the item. A long press toggles in both cases, which is how a
    // selection begins.
    onPress: () => (selection.isActive() ? toggle(item) : open(item)),
    onLongPress: () => toggle(item),
  };
  if (item.resourceType === 'project') {
    // Undefined until the data has loaded, or when the project has no entry. The card then gets no
    // previews instead of an empty list.
    const tasks = list.data?.tasksByProject[item._id];
    return (
      <ProjectCard
        {...card}
        project={item}
        previewTasks={tasks && orderedTaskPreviews(tasks, t('projectNotesPage.untitledTask'))}
        linkedPreviews={linked.get(String(item._id))}
        mode={place}
        workspaceLabel={scope}
        canEdit={canEdit && !isSelecting}
        canDelete={canDelete && !isSelecting}
        canAssign={false}
        onUnarchive={() => actions.restoreItem(item)}
        onRestore={() => actions.restoreItem(item)}
        onTrash={() => actions.remove(item)}
        onDeleteForever={() => actions.remove(item)}
      />
    );
  }

  // Without onOpenMenu a card offers no menu. That is the case during a selection, and for items
  // that the user may neither edit nor delete.
  const withMenu = {
    ...card,
    menuOpen: openMenuKey === key,
    onOpenMenu: !isSelecting && (canEdit || canDelete) ? () => setOpenMenuKey(key) : undefined,
    actions: menu,
  };
  if (item.resourceType !== 'task') {
    return <ProjectResourceCard {...withMenu} item={item} token={token} workspaceLabel={scope} />;
  }
  // An empty project name falls back to the workspace label, so the task still shows where it
  // belongs.
  const { projectName } = item;
  return (
    <TaskResourceCard
      {...withMenu}
      item={item}
      assigned={false}
      projectName={projectName}
      scopeLabel={projectName || scope}
    />
  );
}

function useMenu(item: ResourceItem, actions: StoredActions, { menu }: StoredTexts, close: () => void) {
  const { colors } = useAppTheme();
  // Decides only the icon. Removing an archived task is final, as is removing anything already
  // deleted; an archived note or project still goes to the trash.
  const isForGood = item.resourceType === 'task' || !!item.isDeleted;
  // A missing permission leaves false in the list, which the filter at the end drops. With neither
  // permission only the close entry remains.
  const entries: (MenuAction | false)[] = [
    canEditResource(item) && {
      key: 'restore',
      variant: 'restore',
      icon: 'arrow-undo-outline',
      color: colors.success,
      label: menu.restore,
      onPress: () => actions.restoreItem(item),
    },
    canDeleteResource(item) && {
      key: 'delete',
      variant: 'delete',
      icon: isForGood ? 'trash' : 'trash-outline',
      color: colors.danger,
      label: menu.remove(item.resourceType),
      onPress: () => actions.remove(item),
    },
    { key: 'close', variant: 'close', icon: 'close', label: menu.close, onPress: close },
  ];
  return entries.filter((entry) => entry !== false);
}

/** Opens an item's screen. An archived task has none: its menu opens. */
export function useOpenItem({ place, setOpenMenuKey }: Pick<StoredItems, 'place' | 'setOpenMenuKey'>) {
  const router = useRouter();
  return (item: ResourceItem) => {
    // Runs for every type: a task opens its own menu, and any other item closes the menu that was
    // open before the page changes.
    setOpenMenuKey(item.resourceType === 'task' ? resourceKey(item) : '');
    if (item.resourceType !== 'task') router.push(routeOf(item, place));
  };
}

/**
 * Tasks are excluded by type because they have no route. A note with the id n1 in the trash leads
 * to /blank-note with id n1 and trash 1; in the archive the trash parameter is absent.
 */
function routeOf(item: Exclude<ResourceItem, { resourceType: 'task' }>, place: Place): AppRoute {
  // In the trash everything is only for reading.
  const params = { id: String(item._id), ...(place === 'trash' && { trash: '1' }) };
  if (item.resourceType === 'project') {
    return { pathname: '/tasks/[id]', params: { ...params, name: item.name ?? '' } };
  }
  return { pathname: item.resourceType === 'note' ? '/blank-note' : '/checklist', params };
}
