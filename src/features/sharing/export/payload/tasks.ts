import type { SourceTask } from '../source/types.ts';
import type { ShareItem } from './types.ts';

export const identityOf = (record: { _id?: unknown; id?: unknown } | null | undefined): string =>
  String(record?._id || record?.id || '');

/** The id behind a reference, which may come as the record itself. */
export const idBehind = (reference: unknown): string =>
  reference && typeof reference === 'object' ? identityOf(reference) : String(reference || '');

export const parentOf = (task: SourceTask): string => idBehind(task.parentId);

export const isListed = (task: SourceTask): boolean => !task.isDeleted && !task.isArchived;

export const taskItem = (task: SourceTask): ShareItem => ({
  text: task.title || '',
  done: task.status === 'done',
  plain: true,
});
