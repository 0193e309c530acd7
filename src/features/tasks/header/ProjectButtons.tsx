import { useRouter } from 'expo-router';
import { useTranslation } from '@/i18n';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { mayOpenSharing } from '../rules/rights';
import { useProject, useTaskScreen } from '../TaskScreenContext';
import { isAwaitingReview } from '../task-card/menu-entries';
import { taskHeaderButton } from './header-button';

/** What the header offers for the project as a whole. */
export function ProjectButtons() {
  const { t } = useTranslation();
  const { screen, isTrash } = useTaskScreen();
  const canReview = useProject(({ project }) => !!project?.canReviewTasks);
  const mayShare = useProject(({ project }) => mayOpenSharing(project));
  const isKnown = useProject(({ project }) => project !== null);
  if (!isKnown) return null;
  return (
    <>
      <HeaderButton
        {...taskHeaderButton}
        icon="information-circle-outline"
        label={t('tasksPage.accessibility.openProjectInfo')}
        onPress={() => screen.set({ projectInfoOpen: true })}
      />
      {canReview && !isTrash && <AdminButton />}
      {mayShare && !isTrash && (
        <HeaderButton
          {...taskHeaderButton}
          icon="share-social-outline"
          label={t('tasksPage.accessibility.shareProject')}
          onPress={() => screen.set({ projectShareOpen: true })}
        />
      )}
    </>
  );
}

/** Leads reviewers to the project's administration, and counts what waits for them. */
function AdminButton() {
  const { t } = useTranslation();
  const router = useRouter();
  const { projectId } = useTaskScreen();
  const name = useProject(({ project }) => project?.name ?? '');
  const count = useProject(({ index }) => index.tasks.filter(isAwaitingReview).length);
  const label = t('projectAdmin.open');
  return (
    <HeaderButton
      {...taskHeaderButton}
      icon="shield-checkmark-outline"
      label={count > 0 ? `${label}, ${t('projectAdmin.pendingBadge', { count })}` : label}
      count={count}
      onPress={() => router.push({ pathname: '/project-admin/[id]', params: { id: projectId, name } })}
    />
  );
}
