/*
 * Picks a card component for an item and fills it with data and handlers from the hub's context.
 * HubCard chooses between three variants, which build their props from shared hooks: one for what
 * all cards need, one for selection and one for task previews. The handlers come from the hub's
 * actions, so the cards change nothing by themselves except which menu is open.
 */
import { isOwnedByAnotherUser, ownerDisplayName } from '@/data/people/resource-owner';
import { canAssignResource, canDeleteResource } from '@/data/permissions';
import type { ChecklistItem, NoteItem, ProjectItem, ResourceItem } from '@/data/resource-item';
import { orderedTaskPreviews, resourceScopeLabel } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import { useIsSelected, useIsSelecting } from '@/shell/card-list';
import { ProjectCard, ProjectResourceCard, ResourceCard } from '@/ui/cards';
import { useWorkspace } from '@/ui/workspace';
import { NOBODY_KNOWN } from '../actions/texts';
import { useHub, useHubScreen } from '../HubContext';
import { cardKey, isPinned } from '../rules/views';
import { useResourceActions } from './useResourceActions';

/**
 * The view is checked before the type: in the assigned view even a project gets a SharedCard,
 * while in the other views only a task does.
 */
export function HubCard({ item }: { item: ResourceItem }) {
  const view = useHubScreen(useHub().screen, (state) => state.view);
  if (view === 'assigned' || item.resourceType === 'task') return <SharedCard item={item} />;
  return item.resourceType === 'project' ? <OwnProjectCard item={item} /> : <OwnResourceCard item={item} />;
}

/** The props that all cards have in common. */
function useCardProps(item: ResourceItem) {
  // The card components name `isOfOther`, `owner` and `scope` differently, so the variants take
  // these out and spread only the rest, which is `users` and `onPress`.
  const { users, currentUser, actions } = useHub();
  const { workspaces } = useWorkspace();
  return {
    users,
    isOfOther: isOwnedByAnotherUser(item, currentUser),
    owner: ownerDisplayName(item, users, NOBODY_KNOWN),
    scope: resourceScopeLabel(item, workspaces),
    onPress: () => actions.press(item),
  };
}

/**
 * For the two variants of own cards. SharedCard leaves it out because its long press names the
 * owner instead of selecting.
 */
function useSelectionProps(item: ResourceItem) {
  const { screen, actions } = useHub();
  return {
    isSelected: useIsSelected(screen.selection, cardKey(item)),
    selectionMode: useIsSelecting(screen.selection),
    onLongPress: () => actions.handleItemLongPress(item),
  };
}

/**
 * SharedCard calls this for every type of item, not just for projects, so there may be no tasks
 * under the id.
 */
function useProjectPreviews({ _id }: ResourceItem) {
  const { t } = useTranslation();
  // `linkedPreviews` is looked up with `get`, which doesn't convert its key as an object's index
  // does, hence the String() around the id.
  const { tasksByProject, linkedPreviews } = useHub().content;
  const tasks = tasksByProject[_id];
  return {
    previewTasks: orderedTaskPreviews(tasks, t('projectNotesPage.untitledTask')),
    linkedPreviews: linkedPreviews.get(String(_id)),
  };
}

/**
 * Assigning and deleting need both the permission and no selection in progress, so the card
 * doesn't offer them while cards are being picked. The owner appears as a label only if it is
 * someone else.
 */
function OwnProjectCard({ item }: { item: ProjectItem }) {
  const { order, actions } = useHub();
  const { isOfOther, owner, scope, ...card } = useCardProps(item);
  const selection = useSelectionProps(item);
  return (
    <ProjectCard
      {...card}
      {...selection}
      {...useProjectPreviews(item)}
      project={item}
      mode="active"
      isPinned={isPinned(item, order)}
      assignedByLabel={isOfOther ? owner : null}
      workspaceLabel={scope}
      canEdit={false}
      canAssign={!selection.selectionMode && canAssignResource(item)}
      onAssign={() => actions.share(item)}
      canDelete={!selection.selectionMode && canDeleteResource(item)}
      onTogglePin={() => actions.togglePin(item)}
      onTrash={() => actions.moveToTrash(item)}
    />
  );
}

function OwnResourceCard({ item }: { item: NoteItem | ChecklistItem }) {
  const { order, screen, actions, token } = useHub();
  const { isOfOther, owner, scope, ...card } = useCardProps(item);
  const selection = useSelectionProps(item);
  // Pins of notes and checklists belong to the 'all' view. Elsewhere the card gets no pin handler
  // and shows as unpinned, even if the order has it pinned.
  const canPin = useHubScreen(screen, ({ view }) => view === 'all');
  // The store holds one key for the whole grid, so opening this card's menu closes that of any
  // other card.
  const menuOpen = useHubScreen(screen, ({ openMenuKey }) => openMenuKey === cardKey(item));
  return (
    <ProjectResourceCard
      {...card}
      {...selection}
      item={item}
      token={token}
      isAssigned={isOfOther}
      assignedByLabel={isOfOther ? owner : null}
      workspaceLabel={scope}
      isPinned={canPin && isPinned(item, order)}
      onTogglePin={canPin ? () => actions.togglePin(item) : undefined}
      menuOpen={menuOpen}
      onOpenMenu={selection.selectionMode ? undefined : () => screen.set({ openMenuKey: cardKey(item) })}
      actions={useResourceActions(item)}
    />
  );
}

/** The card of an assigned task, or of something that others own. A long press names the owner. */
function SharedCard({ item }: { item: ResourceItem }) {
  // Not all item types have a `projectName`, so the card tests for the property and falls back to
  // null.
  const { actions, token } = useHub();
  const { isOfOther, owner, scope, ...card } = useCardProps(item);
  return (
    <ResourceCard
      {...card}
      {...useProjectPreviews(item)}
      item={item}
      type={item.resourceType}
      token={token}
      ownerName={owner}
      projectName={'projectName' in item ? item.projectName : null}
      scopeLabel={scope}
      onLongPress={() => actions.nameOwner(item)}
    />
  );
}
