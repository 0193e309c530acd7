import { madeOnce } from './made-once';
import type { Checklist, Id, Note, Project, ResourceType, Task } from './records';

type Tagged<T, Type extends ResourceType> = T & { resourceType: Type };
export type ProjectItem = Tagged<Project, 'project'>;
export type NoteItem = Tagged<Note, 'note'>;
export type ChecklistItem = Tagged<Checklist, 'checklist'>;
export type TaskItem = Tagged<Task, 'task'>;

/** A record in a grid that mixes several kinds. */
export type ResourceItem = ProjectItem | NoteItem | ChecklistItem | TaskItem;

/** The same object for the same record: a change then renders only the cards that it is about. */
const tag = madeOnce((record: object, resourceType: ResourceType) => ({ ...record, resourceType }));

export const tagged = <T extends object, Type extends ResourceType>(
  resourceType: Type,
  records: readonly T[] | null | undefined,
): Tagged<T, Type>[] => (records ?? []).map((record) => tag(record, resourceType) as Tagged<T, Type>);

export const projectIdsOf = (items: readonly ResourceItem[]): Id[] =>
  items.filter(({ resourceType }) => resourceType === 'project').map(({ _id }) => _id);

/** A key that is unique among items of all kinds. A record without a kind is a project. */
export const resourceKey = ({ resourceType, _id }: { resourceType?: string; _id: Id }): string =>
  `${resourceType || 'project'}-${_id}`;
