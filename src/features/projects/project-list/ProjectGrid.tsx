import type { Ref } from 'react';
import type { Id, Project } from '@/data/records';
import { linkedPreviewsByProject } from '@/data/tasks';
import { useTranslation } from '@/i18n';
import { CardGrid, type Scope, type Selection } from '@/shell/card-list';
import type { SortableCardListHandle } from '@/ui/masonry';
import { CardGridSkeleton, EmptyState } from '@/ui/widgets';
import { type CREATE_CELL, ProjectCreateCard, withCreateCell } from '../create-card';
import { ListedProject } from './ListedProject';
import type { ProjectChanges } from './useProjectChanges';
import type { ProjectList } from './useProjectList';

type ProjectCell = Project & { resourceType?: undefined };
type Cell = ProjectCell | typeof CREATE_CELL;

type Props = {
  ref: Ref<SortableCardListHandle>;
  scope: Scope;
  list: ProjectList;
  changes: ProjectChanges;
  selection: Selection;
  onPress: (project: Project) => void;
  onHold: (project: Project) => void;
  onShare: (project: Project) => void;
  /** The workspace of a new project that is getting its name. */
  newProjectIn: Id | null;
  onCreate: (name: string) => Promise<unknown>;
  onCancelCreate: () => void;
};

export function ProjectGrid({ ref, newProjectIn, onCreate, onCancelCreate, ...card }: Props) {
  const { scope, list, selection, onHold } = card;
  const isNaming = newProjectIn !== null;
  const { t } = useTranslation();
  const linked = linkedPreviewsByProject(list.data?.notes ?? [], list.data?.checklists ?? []);
  if (list.isWaiting && !isNaming) return <CardGridSkeleton />;
  return (
    <CardGrid<Cell>
      key={scope}
      ref={ref}
      cards={withCreateCell(list.cards as ProjectCell[], isNaming)}
      keyOf={({ _id }) => String(_id)}
      renderCard={(cell) =>
        cell.resourceType === 'project-create' ? (
          <ProjectCreateCard
            visible
            workspaceId={newProjectIn ?? ''}
            onSubmit={onCreate}
            onCancel={onCancelCreate}
          />
        ) : (
          <ListedProject {...card} project={cell} linked={linked} />
        )
      }
      selection={selection}
      closeLabel={t('projectNotesPage.accessibility.closeSelection')}
      room={172}
      sortable={scope === 'active' && !isNaming}
      onHold={(cell) => onHold(cell as Project)}
      onMove={(moved, target) => list.move(moved as Project, target as Project)}
      isRefreshing={list.isRefreshing}
      onRefresh={() => void list.refresh()}
      empty={<EmptyState text={t(list.data ? `projectNotesPage.empty.${scope}` : 'home.errors.load')} />}
    />
  );
}
