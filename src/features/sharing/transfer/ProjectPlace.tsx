/*
 * Shows a project with its confirm card and, when expanded, its tasks. The row has two separate
 * actions: the radio button writes the project into the shared transfer target, while a press on
 * the rest toggles the open row held by `projects`. Choosing and expanding are therefore
 * independent, and a project can be chosen while closed. Tasks arrive as a flat list with depths,
 * and each one sets the same target with itself added.
 */
import { Pressable, StyleSheet } from 'react-native';
import { canEditResource } from '@/data/permissions';
import type { Project } from '@/data/records';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { useRequestPin } from '@/ui/project-lock';
import { useAppTheme } from '@/ui/theme';
import { ConfirmCard } from './ConfirmCard';
import { PlaceRow } from './PlaceRow';
import { RowsWithin } from './RowsWithin';
import { idOf, type TaskRow, type TransferTarget } from './targets';
import type { usePlaces } from './usePlaces';
import type { Transfer } from './useTransfer';

type Props = {
  workspace: TransferTarget['workspace'];
  project: Project;
  projects: ReturnType<typeof usePlaces>['projects'];
  transfer: Transfer;
};

/** A project. Its radio button chooses it, a press on the row shows its tasks. */
export function ProjectPlace({ workspace, project, projects, transfer }: Props) {
  const { t } = useTranslation();
  const requestPin = useRequestPin();
  const id = idOf(project);
  const name = project.name || t('resourceShare.transfer.untitledProject');
  const { target, isBusy, selectTransferTarget } = transfer;
  // A target that names a task also carries its project. Without the second test, choosing a task
  // would mark its project too and show two confirm cards.
  const isChosen = idOf(target?.project) === id && !target?.task;
  const isExpanded = projects.openId === id;
  // Without edit rights the project gets a folder icon in place of the radio button. It can still
  // be expanded, because each task is checked for its own rights.
  const canChoose = canEditResource(project);
  // The task names of a project behind its PIN are hidden until the PIN is entered.
  const open = async () => {
    // An expanded row goes straight to `toggle`, which closes it or, after a failed read, reads it
    // again. For a closed row, a falsy answer from `requestPin` leaves it closed and nothing is
    // read.
    if (isExpanded || (await requestPin([id]))) projects.toggle(id);
  };
  // Choosing the project replaces the whole target, so a task chosen before is dropped.
  const choice = { name, isChosen, isBusy, onPress: () => selectTransferTarget({ workspace, project }) };
  return (
    <>
      <PlaceRow
        icon={canChoose ? undefined : 'folder-outline'}
        start={canChoose && <ProjectRadio {...choice} />}
        name={name}
        indent={12}
        isChosen={isChosen}
        isBusy={isBusy}
        isExpanded={isExpanded}
        end="chevron"
        onPress={() => void open()}
      />
      {isChosen && <ConfirmCard target={{ workspace, project }} transfer={transfer} />}
      {isExpanded && (
        <RowsWithin inside={projects.inside(id)} emptyText={t('resourceShare.transfer.noTasks')}>
          {(row) => (
            <TaskPlace
              key={row.task._id}
              row={row}
              target={{ workspace, project, task: row.task }}
              transfer={transfer}
            />
          )}
        </RowsWithin>
      )}
    </>
  );
}

type RadioProps = { name: string; isChosen: boolean; isBusy: boolean; onPress: () => void };

function ProjectRadio({ name, isChosen, isBusy, onPress }: RadioProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={t('resourceShare.transfer.selectProject', { project: name })}
      aria-checked={isChosen}
      disabled={isBusy}
      onPress={onPress}
      style={styles.radio}
    >
      <Ionicons
        name={isChosen ? 'radio-button-on' : 'radio-button-off'}
        size={22}
        color={isChosen ? colors.primary : colors.muted}
      />
    </Pressable>
  );
}

/**
 * A press on a task chooses it; nothing expands here. Its subtasks aren't drawn inside it but
 * follow as later rows of the same list, with a greater depth. Tasks that the user can't edit stay
 * visible but dimmed, so that the subtasks below them still make sense.
 */
function TaskPlace({ row, target, transfer }: { row: TaskRow; target: TransferTarget; transfer: Transfer }) {
  // Depth sets both the icon and the indent of 30 + 14 * depth: a top-level task is at 30, its
  // subtask at 44, the next level at 58.
  const { task, depth } = row;
  const isChosen = transfer.target?.task?._id === task._id;
  return (
    <>
      <PlaceRow
        icon={depth === 0 ? 'ellipse-outline' : 'return-down-forward-outline'}
        name={task.title}
        indent={30 + 14 * depth}
        isChosen={isChosen}
        isBusy={transfer.isBusy}
        isDimmed={!canEditResource(task)}
        end="tick"
        onPress={() => transfer.selectTransferTarget(target)}
      />
      {isChosen && <ConfirmCard target={target} transfer={transfer} />}
    </>
  );
}

const styles = StyleSheet.create({
  radio: { width: 44, height: 48, alignItems: 'center', justifyContent: 'center' },
});
