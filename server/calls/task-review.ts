import { idOf } from '../body.ts';
import type { Api, Call } from '../calls.ts';
import { showTask } from '../records/content.ts';
import { isActive } from '../records/linked.ts';
import { againstRule, conflict, forbidden, unreadable } from '../refusals.ts';
import { peopleWith } from '../rules/audience.ts';
import { notify } from '../rules/notices.ts';
import { find, findToChange, needOne, revise, touch } from '../rules/records.ts';
import { approved, sentBack, submitted } from '../rules/review.ts';
import { itemWork, taskWork, tellReview } from '../rules/review-notices.ts';
import { sendBack } from '../rules/ticks.ts';
import type { Item, Project, Task } from '../store/types.ts';

/** In characters: each item that is sent back keeps the note. */
const mostText = 5_000_000;

export function taskReviewCalls(api: Api) {
  api.get('/api/tasks/:taskId/review', (call) => {
    const task = find(call, 'task', call.params.taskId);
    const checklists = call.env.data.checklists.by('task', task.id).filter(isActive);
    return {
      checklists: checklists.map(({ id, fileName, items }) => ({
        _id: id,
        fileName,
        items: items
          .filter((item) => !item.isArchived)
          .map((item) => ({
            _id: item.id,
            text: item.text,
            done: Object.values(item.completions).some((row) => row.done),
          })),
      })),
    };
  });

  api.post('/api/tasks/:taskId/review', reviewTask);
  api.post('/api/tasks/:taskId/blocker', changeBlocker);
}

const projectOf = ({ env }: Call, task: Task) => env.data.projects.get(task.projectId) as Project;

function reviewTask(call: Call) {
  const { env, user, viewer, body, params } = call;
  const task = findToChange(call, 'task', params.taskId, 'view');
  const project = projectOf(call, task);
  const action = body.choice('action', ['submit', 'approve', 'request_changes']);
  const note = body.text('note')?.trim() || undefined;
  const step = { userId: user.id, at: env.stamp(), note };
  if (!action) throw unreadable('Please say what should happen to the task.');
  if (action === 'submit') needOne(call, task, ['edit']);
  else if (!viewer.canReview(project)) throw forbidden('Only those who manage the project can do this.');
  if (action === 'request_changes' && !note) throw againstRule('Please write what should be changed.');

  const changes: Partial<Task> =
    action === 'submit'
      ? { status: 'doing', review: submitted(task.review, step) }
      : action === 'approve'
        ? { status: 'done', review: approved(task.review, step) }
        : { status: 'doing', review: sentBack(task.review, step) };
  const revisedItems = action === 'request_changes' ? sendItemsBack(call, task, step) : [];
  const stored = revise(call, task, changes);
  tellReview(call, task.review, taskWork(call, project, stored));
  return { ...showTask(viewer, stored), ...(revisedItems.length > 0 ? { revisedItems } : {}) };
}

/** The chosen items have to be done again, by everyone; the others keep their ticks. */
function sendItemsBack(call: Call, task: Task, step: { userId: string; at: string; note?: string }) {
  const chosen = (call.body.list('items') ?? []).map((entry) => (entry ?? {}) as Record<string, unknown>);
  const revised: { checklistId: string; itemId: string }[] = [];
  if (chosen.length * (step.note?.length ?? 0) > mostText)
    throw againstRule('This note is too long for so many items.');
  // Each list is stored once: it may have thousands of items, and an item may be named twice.
  for (const [id, rows] of Map.groupBy(chosen, ({ checklistId }) => idOf(checklistId))) {
    const checklist = call.env.data.checklists.get(id);
    const itemIds = new Set(rows.map(({ itemId }) => itemId));
    const items = checklist?.items.filter((item) => itemIds.has(item.id)) ?? [];
    if (checklist?.taskId !== task.id || items.length < itemIds.size)
      throw againstRule('This item is not part of the task.');
    const sent = items.map((item) => sendBack(item, step));
    const after = new Map(sent.map((item) => [item.id, item]));
    const stored = touch(call, checklist, {
      items: checklist.items.map((item) => after.get(item.id) ?? item),
    });
    for (const [place, item] of items.entries()) {
      tellReview(call, item.review, itemWork(call, stored, sent[place] as Item));
      revised.push({ checklistId: checklist.id, itemId: item.id });
    }
  }
  return revised;
}

function changeBlocker(call: Call) {
  const { env, user, viewer, body, params } = call;
  const task = findToChange(call, 'task', params.taskId, 'view');
  const project = projectOf(call, task);
  const action = body.choice('action', ['block', 'resolve', 'extend']);
  if (!action) throw unreadable('Please say what should happen to the task.');
  const save = (changes: Partial<Task>) => showTask(viewer, revise(call, task, changes));
  const name = `“${task.title}”`;

  if (action === 'extend') {
    if (!viewer.canReview(project)) throw forbidden('Only those who manage the project can do this.');
    if (!task.blockedExtraDays) throw conflict('NO_EXTENSION_ASKED', 'Nobody asked for more time.');
    // Days of the calendar: two in a year don't have 24 hours.
    const due = new Date(task.dueDate ?? env.now());
    due.setDate(due.getDate() + task.blockedExtraDays);
    const people = task.blockedBy ? [...task.people, task.blockedBy] : task.people;
    const text = `${user.fullName} gave ${name} ${task.blockedExtraDays} more days.`;
    notify(call, people, { type: 'task_extended', title: 'More time', body: text, about: task });
    return save({ dueDate: due.toISOString(), blockedExtraDays: null });
  }

  needOne(call, task, ['edit']);
  if (action === 'resolve')
    return save({ blockedAt: null, blockedBy: null, blockedNote: null, blockedExtraDays: null });

  const note = body.text('note')?.trim();
  if (!note) throw againstRule('Please write what is in the way.');
  const days = body.number('extraDays') ?? null;
  if (days !== null && !(Number.isInteger(days) && days > 0 && days <= 365)) {
    throw againstRule('Please give a number of days between 1 and 365.');
  }
  notify(call, peopleWith(env.data, project, 'manage_permissions'), {
    type: 'task_blocked',
    title: 'Work is blocked',
    body: `${user.fullName} can't go on with ${name}: ${note}`,
    about: task,
  });
  return save({ blockedAt: env.stamp(), blockedBy: user.id, blockedNote: note, blockedExtraDays: days });
}
