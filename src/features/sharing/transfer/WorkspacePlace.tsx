/*
 * Shows a workspace and, where allowed, the projects inside it. What a press does depends on what
 * is being moved: a project has the workspace itself as its target, so the press chooses it, while
 * for other types the press expands the row and the choice is made one level further in.
 */
import { type TextIn, useTranslation } from '@/i18n';
import { useShare } from '../ShareContext';
import { ConfirmCard } from './ConfirmCard';
import { PlaceRow } from './PlaceRow';
import { ProjectPlace } from './ProjectPlace';
import { RowsWithin } from './RowsWithin';
import { idOf, type TransferTarget } from './targets';
import type { usePlaces } from './usePlaces';
import type { Transfer } from './useTransfer';

type Props = {
  workspace: TransferTarget['workspace'];
  places: ReturnType<typeof usePlaces>;
  transfer: Transfer;
};

/** A workspace. Notes and checklists can also go into one of its projects. */
export function WorkspacePlace({ workspace, places: { workspaces, projects }, transfer }: Props) {
  const { t } = useTranslation();
  const { setup } = useShare();
  const text = (key: TextIn<'resourceShare.transfer'>) => t(`resourceShare.transfer.${key}`);
  const { target, isBusy, selectTransferTarget } = transfer;
  const id = idOf(workspace);
  const isCurrent = id === setup.workspaceId;
  const holdsProjects = setup.type !== 'project';
  // `openId` can't expand a row while a project is being moved, since projects don't go into
  // projects.
  const isExpanded = holdsProjects && workspaces.openId === id;
  // Targets inside this workspace name it as well, so the row counts as chosen only when no
  // project is set.
  const isChosen = idOf(target?.workspace) === id && !target?.project;
  const kind = workspace.type === 'company' ? 'companyWorkspace' : 'personalWorkspace';
  // Built once and shown in one of two spots: right under the workspace when it is closed, or
  // under the "workspace only" row when it is expanded. That row is left out for the current
  // workspace, where the resource already is.
  const card = isChosen && <ConfirmCard target={{ workspace }} transfer={transfer} />;
  return (
    <>
      <PlaceRow
        icon={workspace.type === 'company' ? 'layers-outline' : 'person-outline'}
        name={workspace.name || t('resourceShare.workspace')}
        meta={text(isCurrent ? 'currentWorkspace' : kind)}
        isChosen={isChosen}
        isBusy={isBusy}
        isExpanded={holdsProjects ? isExpanded : undefined}
        end={isChosen ? 'tick' : 'chevron'}
        onPress={() => (holdsProjects ? workspaces.toggle(id) : selectTransferTarget({ workspace }))}
      />
      {!isExpanded && card}
      {isExpanded && !isCurrent && (
        <PlaceRow
          icon="albums-outline"
          name={text('workspaceOnly')}
          nameLines={2}
          indent={12}
          isChosen={isChosen}
          isBusy={isBusy}
          end="tick"
          onPress={() => selectTransferTarget({ workspace })}
        />
      )}
      {isExpanded && card}
      {isExpanded && (
        <RowsWithin inside={workspaces.inside(id)} emptyText={text('noProjects')}>
          {(project) => <ProjectPlace key={project._id} {...{ workspace, project, projects, transfer }} />}
        </RowsWithin>
      )}
    </>
  );
}
