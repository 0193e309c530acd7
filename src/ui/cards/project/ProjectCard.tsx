/*
 * Puts a project's card together: it works out the user's rights, the lock, the menu's entries and
 * the footer's label, and hands them to a shell that holds the body and the footer. The only state
 * kept here is whether the menu is open; the shell opens it, and the close entry or a press on the
 * card closes it. The lock's state feeds the menu, the body and the footer alike, so the three
 * agree within a render.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { GestureResponderEvent } from 'react-native';
import type { Project } from '@/data/records';
import type { LinkedPreview, TaskPreview } from '@/data/tasks';
import { useSortableCell } from '@/ui/masonry';
import { useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import { useCardFooterLabel } from '@/ui/workspace';
import type { AssigneeEntry } from '../assignees/people';
import { CardShell } from '../CardShell';
import { useProjectCardView } from '../useProjectCardView';
import { type ProjectCardHandlers, projectCardActions } from './actions';
import { ProjectCardBody } from './ProjectCardBody';
import { ProjectCardFooter } from './ProjectCardFooter';
import { type ProjectCardMode, pendingReviews, showsContent } from './rules';
import { useProjectLockAction } from './useProjectLockAction';

export type ProjectCardProps = ProjectCardHandlers & {
  project: Project;
  /** In tree order. Without them, the card doesn't claim that there are none: it shows only the name. */
  previewTasks?: readonly TaskPreview[];
  linkedPreviews?: readonly LinkedPreview[];
  /** The list that the card stands in. */
  mode?: ProjectCardMode;
  isPinned?: boolean;
  onPress?: () => void;
  onLongPress?: (event: GestureResponderEvent) => void;
  /** The default for each of the rights below. */
  canManage?: boolean;
  canEdit?: boolean;
  canDelete?: boolean;
  canAssign?: boolean;
  isSelected?: boolean;
  selectionMode?: boolean;
  /** The owner, where that is somebody else. */
  assignedByLabel?: string | null;
  workspaceLabel?: string | null;
  users?: readonly AssigneeEntry[];
};

export function ProjectCard(props: ProjectCardProps) {
  // `previewTasks` gets no default on purpose: its absence hides the content below, whereas an
  // empty list would be shown as an empty project.
  const { project, previewTasks, linkedPreviews = [], mode = 'active', isPinned = false } = props;
  // Defaults are worked out from left to right, so `canManage` has to come first. With `canManage`
  // false and `canEdit` true, the user may edit but neither delete nor assign.
  const { canManage = true, canEdit = canManage, canDelete = canManage, canAssign = canManage } = props;
  const { onPress, selectionMode = false, assignedByLabel, workspaceLabel, users } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const router = useRouter();
  const grows = !!useSortableCell();
  const { view } = useProjectCardView();
  // `isLocked` can be null while the answer isn't known. The footer then shows no lock, and the
  // menu leaves out its lock entry.
  const lock = useProjectLockAction(project);
  const footerLabel = useCardFooterLabel(project, assignedByLabel, workspaceLabel);
  const [menuOpen, setMenuOpen] = useState(false);

  const openAdmin = () =>
    router.push({
      pathname: '/project-admin/[id]',
      params: { id: String(project._id), name: project.name || '' },
    });
  // The spread comes first so that the values resolved above win. Placed last, a prop passed as
  // undefined would undo its default.
  const actions = projectCardActions(
    {
      ...props,
      mode,
      isPinned,
      canEdit,
      canDelete,
      canAssign,
      isLocked: lock.isLocked,
      onAdmin: openAdmin,
      onLock: lock.start,
      onClose: () => setMenuOpen(false),
    },
    t,
    colors,
  );

  return (
    <CardShell
      variant="project"
      standsOut
      workspace={project.workspaceId}
      assigned={!!assignedByLabel}
      pinned={isPinned && mode === 'active'}
      onTogglePin={props.onTogglePin}
      selected={props.isSelected}
      selectionMode={selectionMode}
      actions={actions}
      menuOpen={menuOpen}
      onOpenMenu={() => setMenuOpen(true)}
      onPress={
        onPress &&
        (() => {
          // The menu is closed before the caller's handler runs, so it isn't left open if that
          // handler leads to another screen.
          hapticFeedback.light();
          setMenuOpen(false);
          onPress();
        })
      }
      onLongPress={props.onLongPress}
      sheets={lock.sheets}
    >
      <ProjectCardBody
        project={project}
        view={view}
        showsContent={showsContent(lock.isLocked) && !!previewTasks}
        tasks={previewTasks ?? []}
        linked={linkedPreviews}
        grows={grows}
      />
      <ProjectCardFooter
        label={footerLabel}
        isLocked={!!lock.isLocked}
        pending={pendingReviews(project, mode)}
        people={[...(project.assignees ?? []), ...(project.accessUsers ?? [])]}
        users={users}
      />
    </CardShell>
  );
}
