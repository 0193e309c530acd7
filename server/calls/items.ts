import { ownEntry } from '../../src/data/own-entry.ts';
import type { Api, Call } from '../calls.ts';
import { showChecklist, showItem } from '../records/checklist.ts';
import { againstRule, conflict, forbidden, gone, unreadable } from '../refusals.ts';
import { refuseStale } from '../repeats.ts';
import { findItem, findItemToChange, itemActions } from '../rules/item-access.ts';
import { notify } from '../rules/notices.ts';
import { revise } from '../rules/records.ts';
import { submitted } from '../rules/review.ts';
import { itemWork, tellReview } from '../rules/review-notices.ts';
import { escalation } from '../rules/sharing.ts';
import {
  approve,
  canReviewItems,
  projectOf,
  replaceItem,
  sendBack,
  setDone,
  storeItem,
} from '../rules/ticks.ts';
import type { Checklist, Item } from '../store/types.ts';

const path = '/api/checklists/:checklistId/items/:itemId';

export function itemCalls(api: Api) {
  api.get(path, showOne);
  api.patch(path, changeItem);
  api.post(`${path}/review`, reviewItem);
  api.post(`${path}/progress-review`, undoFor);
}

function showOne(call: Call) {
  const { env, viewer, params } = call;
  const { checklist, item, viaChecklist, actions } = findItem(call, params.checklistId, params.itemId);
  const project = projectOf(call, checklist);
  const task = env.data.tasks.get(checklist.taskId);
  // Who sees the whole list, but not where it lies, learns no names. The rest stays: the app asks for the PIN of a
  // locked project, and an item without dates has those of its task.
  const named = viaChecklist ? viewer.placeOf(checklist) : { project, task };
  const { id, workspaceId, completionMode, fileName, completionRevision } = checklist;
  return {
    item: showItem(viewer, checklist, item),
    checklist: { _id: id, workspaceId, completionMode, fileName },
    ...(task
      ? {
          task: {
            _id: task.id,
            title: named.task?.title ?? '',
            startDate: task.startDate,
            dueDate: task.dueDate,
          },
        }
      : {}),
    ...(project ? { project: { _id: project.id, name: named.project?.name ?? '' } } : {}),
    review: {
      requireApproval: project?.requireTaskApproval ?? false,
      canReview: canReviewItems(call, checklist),
    },
    myActions: actions,
    completionRevision,
    viaChecklist,
  };
}

function changeItem(call: Call) {
  const { env, user, viewer, body } = call;
  const { checklist, item, actions, viaChecklist } = findItemToChange(call);
  // This refusal contains the whole checklist. Callers who can see only the item must not get it.
  if (viaChecklist) refuseStale(call, checklist, () => showChecklist(viewer, checklist));
  const need = (...wanted: string[]) => {
    if (!wanted.some((action) => actions.includes(action))) throw forbidden('You can not change this item.');
  };
  const changes: Partial<Item> = {};
  if (body.has('text')) changes.text = body.changing(item).text('text');
  if (changes.text !== undefined) need('edit');
  if (body.has('startDate')) changes.startDate = body.date('startDate');
  if (body.has('dueDate')) changes.dueDate = body.date('dueDate');
  if (body.has('priority')) changes.priority = readPriority(call);
  if (body.has('archived')) changes.isArchived = body.flag('archived');
  if (['startDate', 'dueDate', 'priority', 'archived'].some((name) => body.has(name))) need('manage');
  const assignees = readAssignees(call, item, actions);
  if (assignees) {
    need('manage', 'share', 'manage_permissions');
    changes.assignees = assignees;
  }
  const after = { ...item, ...changes };
  const contentChangedBy = { ...checklist.contentChangedBy, [user.id]: env.stamp() };
  const stored = revise(call, checklist, {
    items: replaceItem(checklist, after),
    ...(changes.text === undefined ? {} : { contentChangedBy }),
  });
  const known = item.assignees.map((row) => row.userId);
  tellAbout(
    call,
    stored,
    after,
    after.assignees.map((row) => row.userId).filter((id) => !known.includes(id)),
    'checklist_item_assigned',
    'New item for you',
    `${user.fullName} assigned you to “${after.text}”.`,
  );
  return { item: showItem(viewer, stored, after) };
}

function readPriority({ body }: Call): string | null {
  if (body.fields.priority === null) return null;
  return body.choice('priority', ['urgent', 'high', 'medium', 'low']) ?? null;
}

/** An item's assignees. The caller can't give actions that they lack, but people may keep those they have. */
function readAssignees({ env, body }: Call, item: Item, own: string[]): Item['assignees'] | undefined {
  const people = body.list('assignees')?.map((entry) => {
    const { userId, actions } = (entry ?? {}) as { userId?: unknown; actions?: unknown };
    if (typeof userId !== 'string' || !env.data.users.get(userId))
      throw againstRule('This person has no account.');
    const given = itemActions.filter((action) => Array.isArray(actions) && actions.includes(action));
    const held = item.assignees.find((row) => row.userId === userId)?.actions ?? [];
    if (!given.every((action) => own.includes(action) || held.includes(action))) throw escalation();
    return { userId, actions: given };
  });
  // Each person once: the last entry counts.
  return people && [...new Map(people.map((row) => [row.userId, row])).values()];
}

function reviewItem(call: Call) {
  const { env, user, viewer, body } = call;
  const { checklist, item, actions } = findItemToChange(call);
  const action = body.choice('action', ['submit', 'approve', 'request_changes']);
  const note = body.text('note')?.trim() || undefined;
  const step = { userId: user.id, at: env.stamp(), note };
  if (!action) throw unreadable('Please say what should happen to the item.');
  if (action === 'submit' ? !actions.includes('complete') : !canReviewItems(call, checklist))
    throw forbidden();
  if (action === 'request_changes' && !note) throw againstRule('Please write what should be changed.');

  let after: Item;
  if (action === 'submit')
    after = { ...setDone(checklist, item, user.id, false, step.at), review: submitted(item.review, step) };
  else if (action === 'approve') after = approve(checklist, item, step);
  else after = sendBack(item, step);
  const stored = storeItem(call, checklist, after);

  tellReview(call, item.review, itemWork(call, stored, after));
  return { item: showItem(viewer, stored, after) };
}

/** Unticks an item for one person, and notifies them. */
function undoFor(call: Call) {
  const { env, user, viewer, body } = call;
  const { checklist, item } = findItemToChange(call);
  if (!canReviewItems(call, checklist)) throw forbidden();
  if (checklist.completionMode !== 'individual') {
    throw conflict(
      'COMPLETION_REVISION_CONFLICT',
      'This checklist is completed together, not by each person.',
    );
  }
  const userId = body.reference('userId') ?? '';
  if (!ownEntry(item.completions, userId)?.done) throw gone('completion');
  const after = setDone(checklist, item, userId, false, env.stamp());
  const stored = storeItem(call, checklist, after);
  const note = body.text('note')?.trim();
  const text = `${user.fullName} sent “${item.text}” back${note ? `: ${note}` : '.'}`;
  tellAbout(call, stored, after, [userId], 'task_changes_requested', 'Changes requested', text);
  return { item: showItem(viewer, stored, after) };
}

function tellAbout(
  call: Call,
  about: Checklist,
  item: Item,
  people: string[],
  type: string,
  title: string,
  body: string,
) {
  notify(call, people, {
    type,
    title,
    body,
    about,
    resourceType: 'checklistItem',
    resourceId: `${about.id}:${item.id}`,
  });
}
