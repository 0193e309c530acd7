/*
 * Picks the card component for one item by its `type` and hands the props on. Tasks and projects
 * go straight to their own components, projects in the "assigned" mode. Notes and checklists pass
 * through a wrapper that owns the menu's open state and has a hook build the menu from the
 * handlers and the user's rights. A press on an entry ends in the caller's `onAssign` or
 * `onDelete` with the same item; nothing is changed or stored here but whether the menu is open.
 */
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { GestureResponderEvent } from 'react-native';
import { canAssignResource, canDeleteResource, canShareResource } from '@/data/permissions';
import type { Checklist, Note, Project, ResourceType, Task } from '@/data/records';
import type { LinkedPreview, TaskPreview } from '@/data/tasks';
import type { MenuAction } from '@/ui/action-menu';
import { useAppTheme } from '@/ui/theme';
import type { AssigneeEntry } from './assignees/people';
import { ProjectCard } from './project/ProjectCard';
import { ProjectResourceCard } from './resource/ProjectResourceCard';
import { TaskResourceCard } from './task/TaskResourceCard';

type Resource = Project | Task | Note | Checklist;

export type ResourceCardProps = {
  item: Resource;
  type: ResourceType;
  ownerName?: string | null;
  /** Only for tasks. */
  projectName?: string | null;
  scopeLabel?: string | null;
  /** Only for projects, as are `linkedPreviews`. */
  previewTasks?: readonly TaskPreview[];
  linkedPreviews?: readonly LinkedPreview[];
  users?: readonly AssigneeEntry[];
  /** The access token for stored images. */
  token?: string | null;
  onPress?: (event?: GestureResponderEvent) => void;
  onLongPress?: (event: GestureResponderEvent) => void;
  /** Opens sharing on the named tab. */
  onAssign?: (item: Resource, tab: 'people') => void;
  onDelete?: (item: Resource) => void;
};

/**
 * Any item in a mixed grid of other people's work. An action shows only if its handler is passed and the user
 * has the right to it.
 */
export function ResourceCard(props: ResourceCardProps) {
  const { item, type, ownerName, projectName, scopeLabel, users, onPress, onLongPress } = props;
  const { onAssign, onDelete } = props;
  // `type` is a separate prop that doesn't narrow `item`, so the casts go unchecked: a caller must
  // pass the `type` that belongs to the item. `onAssign` and `onDelete` are not handed on for a
  // task.
  if (type === 'task') {
    return (
      <TaskResourceCard
        item={item as Task}
        ownerName={ownerName}
        projectName={projectName}
        scopeLabel={scopeLabel}
        users={users}
        onPress={onPress}
        onLongPress={onLongPress}
      />
    );
  }
  // The `onAssign` and `onTrash` wrappers below exist even if the caller passed no handler, so
  // `canAssign` and `canDelete` must say whether there is one, together with the user's right.
  if (type === 'project') {
    return (
      <ProjectCard
        mode="assigned"
        project={item as Project}
        previewTasks={props.previewTasks}
        linkedPreviews={props.linkedPreviews}
        users={users}
        assignedByLabel={ownerName}
        workspaceLabel={scopeLabel}
        onPress={onPress}
        onLongPress={onLongPress}
        canEdit={false}
        canAssign={!!onAssign && canAssignResource(item)}
        canDelete={!!onDelete && canDeleteResource(item)}
        onAssign={() => onAssign?.(item, 'people')}
        onTrash={() => onDelete?.(item)}
      />
    );
  }
  return <AssignedResourceCard {...props} item={item as Note | Checklist} />;
}

function AssignedResourceCard(props: ResourceCardProps & { item: Note | Checklist }) {
  const { item, type, onPress } = props;
  // While this is true, a press on the card only closes the menu; the caller's `onPress` is
  // reached again once it is closed.
  const [menuOpen, setMenuOpen] = useState(false);
  const actions = useResourceActions(props, () => setMenuOpen(false));
  return (
    <ProjectResourceCard
      item={item}
      type={type}
      users={props.users}
      token={props.token}
      workspaceLabel={props.scopeLabel}
      isAssigned
      assignedByLabel={props.ownerName}
      menuOpen={menuOpen}
      onOpenMenu={() => setMenuOpen(true)}
      actions={actions}
      onPress={menuOpen ? () => setMenuOpen(false) : onPress}
      onLongPress={props.onLongPress}
    />
  );
}

/** The entries of the card's menu. They needn't close it: `runMenuAction` runs the close action first. */
function useResourceActions(props: ResourceCardProps, close: () => void): MenuAction[] {
  const { item, type, onAssign, onDelete } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Only the check is chosen here, and it runs on the item below: a note is judged by the right to
  // share, a checklist by the right to assign.
  const canShare = type === 'note' ? canShareResource : canAssignResource;
  const actions: MenuAction[] = [];
  if (onAssign && canShare(item)) {
    actions.push({
      key: 'assign',
      variant: 'assign',
      icon: 'share-social-outline',
      label: t('projectCard.actions.assign'),
      color: colors.primary,
      onPress: () => onAssign(item, 'people'),
    });
  }
  if (onDelete && canDeleteResource(item)) {
    actions.push({
      key: 'delete',
      variant: 'delete',
      icon: 'trash-outline',
      label: t('projectCard.actions.moveToTrash'),
      color: colors.danger,
      onPress: () => onDelete(item),
    });
  }
  // Added last and without a condition, which is the order `CardShell` asks for. Without handlers
  // or rights this is the sole entry, and `CardShell` offers no menu for a list that holds just
  // the key "close".
  actions.push({
    key: 'close',
    variant: 'close',
    icon: 'close',
    label: t('projectCard.actions.close'),
    onPress: close,
  });
  return actions;
}
