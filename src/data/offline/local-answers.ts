import { idOf } from '../database';
import { applyToAnswer, partsOf } from './copies/apply-to-answer';
import { localRecordOf } from './copies/local-records';
import { waitingChanges } from './copies/up-to-date';
import type { Ledger } from './ledger/ledger';
import { isLocalId } from './ledger/local-ids';
import type { Fields } from './ledger/operation';

const RECORD = /^\/api\/(projects|tasks|notes|checklists)(?:\/([^/]+))?(?:\/(detail|progress|mode))?$/;

/** Answers a read of a record that only this device has yet; undefined if the queue can't answer it. */
export function localAnswer(path: string, ledger: Ledger): unknown {
  const { address, query } = partsOf(path);
  const [, family, inPath, part] = RECORD.exec(address) ?? [];
  if (!family) return undefined;
  if (family === 'tasks' && isLocalId(query.projectId)) return tasksOf(query.projectId, ledger);
  const record = localRecordOf(ledger, decodeURIComponent(inPath ?? query.id ?? ''));
  if (!record) return undefined;
  if (!part) return record;
  if (family === 'tasks') return taskDetail(record, ledger);
  return family === 'checklists' ? checklistPart(record, part) : undefined;
}

const tasksOf = (projectId: string, ledger: Ledger): Fields[] =>
  applyToAnswer(
    `/api/tasks?projectId=${encodeURIComponent(projectId)}`,
    [],
    waitingChanges(ledger),
  ) as Fields[];

function taskDetail(task: Fields, ledger: Ledger): Fields {
  const projectId = idOf(task.projectId);
  const tasks = tasksOf(projectId, ledger);
  const children = tasks.filter((other) => idOf(other.parentId) === task._id);
  const project = localRecordOf(ledger, projectId);
  return { task, tasks, children, project: { _id: projectId, name: project?.name ?? '' } };
}

function checklistPart(checklist: Fields, part: string): Fields {
  const { completionMode = 'shared', completionRevision = 1, items = [] } = checklist;
  const modeInfo = { completionMode, completionRevision };
  if (part === 'mode') return modeInfo;
  const entries = (items as Fields[]).map((item) => ({
    itemId: idOf(item),
    done: Boolean(item.done),
    itemRevision: 0,
    completers: [],
  }));
  const progress = { mode: completionMode, revision: completionRevision, items: entries };
  return part === 'progress' ? progress : { checklist, modeInfo, progress, files: [], users: [] };
}
