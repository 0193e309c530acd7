import { formatDeviceDateTime } from '@/data/device-time';
import { canDeleteResource } from '@/data/permissions';
import { useProjectRemoval } from '@/features/projects';
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { mayOpenSharing } from '../rules/rights';
import { useProject, useScreen, useTaskScreen } from '../TaskScreenContext';
import { ResourceInfoModal } from './ResourceInfoModal';
import { creatorOf, taskFacts } from './rules/project-facts';
import type { ResourceInfoButton } from './types';

const DAY = { day: '2-digit', month: 'long', year: 'numeric' } as const;
const MOMENT = { ...DAY, hour: '2-digit', minute: '2-digit' } as const;
/** The sheet fades out before the next one comes. */
const SHEET_DELAY_MS = 300;

type Time = string | number | null | undefined;

/** The facts of the open project, and what can be done with it as a whole. */
export function ProjectInfoSheet({ onClose }: { onClose: () => void }) {
  const { t, i18n } = useTranslation();
  const { projectId, isTrash, screen } = useTaskScreen();
  const project = useProject((view) => view.project);
  const { tasks } = useProject((view) => view.index);
  const people = useScreen(({ directoryUsers }) => directoryUsers);
  const title = project?.name || t('tasksPage.title');
  const leave = useLeaveScreen();
  const { askToArchive, askToDelete } = useProjectRemoval({
    projectId,
    title,
    onStart: onClose,
    onRemoved: leave,
  });
  const facts = taskFacts(tasks);

  const unknown = t('tasksPage.notSpecified');
  const dateText = (time: Time, look: Intl.DateTimeFormatOptions) =>
    formatDeviceDateTime(time, i18n.language, look) || unknown;

  function openActivity() {
    onClose();
    screen.set({ unseenActivityCounts: {} });
    after(SHEET_DELAY_MS, () => screen.set({ activitySheetTarget: { type: 'project', id: projectId } }));
  }

  function openSharing() {
    onClose();
    after(SHEET_DELAY_MS, () => screen.set({ projectShareOpen: true }));
  }

  const share: ResourceInfoButton = {
    icon: 'share-social-outline',
    label: t('taskLinks.actions.share'),
    onPress: openSharing,
  };
  const removals: ResourceInfoButton[] = [
    {
      icon: 'archive-outline',
      label: t('tasksPage.actions.archive'),
      tone: 'warning',
      onPress: askToArchive,
    },
    {
      icon: 'trash-outline',
      label: t('tasksPage.projectDelete.action'),
      tone: 'danger',
      onPress: askToDelete,
    },
  ];
  const buttons = isTrash
    ? []
    : [...(mayOpenSharing(project) ? [share] : []), ...(canDeleteResource(project) ? removals : [])];
  return (
    <ResourceInfoModal
      visible
      heading={t('tasksPage.info.title')}
      subtitle={title}
      onClose={onClose}
      sections={[
        [
          {
            icon: 'person-outline',
            label: t('tasksPage.info.creator'),
            value: creatorOf(project, people) || unknown,
          },
          {
            icon: 'calendar-outline',
            label: t('tasksPage.info.createdAt'),
            value: dateText(project?.createdAt, MOMENT),
          },
          {
            icon: 'refresh-outline',
            label: t('tasksPage.info.updatedAt'),
            value: dateText(project?.updatedAt, MOMENT),
          },
        ],
        [
          { icon: 'flag-outline', label: t('tasksPage.info.mainTaskCount'), value: facts.top },
          {
            icon: 'play-outline',
            label: t('tasksPage.info.firstStart'),
            value: dateText(facts.firstStart, DAY),
          },
          {
            icon: 'checkmark-circle-outline',
            label: t('tasksPage.info.lastDue'),
            value: dateText(facts.lastDue, DAY),
          },
        ],
      ]}
      stats={[
        { label: t('tasksPage.info.totalTasks'), value: facts.all },
        { label: t('tasksPage.info.subtasks'), value: facts.below },
        { label: t('tasksPage.info.completed'), value: facts.done },
      ]}
      actions={
        isTrash ? [] : [{ icon: 'time-outline', label: t('tasksPage.info.activity'), onPress: openActivity }]
      }
      buttons={buttons}
    />
  );
}
