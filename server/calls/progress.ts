import type { Api, Call } from '../calls.ts';
import { showChecklist } from '../records/checklist.ts';
import { completionOf } from '../records/completions.ts';
import { meOf } from '../records/people.ts';
import { showEntry, showProgress } from '../records/progress.ts';
import { conflict, forbidden, unreadable } from '../refusals.ts';
import { peopleWith } from '../rules/audience.ts';
import { findItemToChange } from '../rules/item-access.ts';
import { find } from '../rules/records.ts';
import { itemWork, tellReview } from '../rules/review-notices.ts';
import { storeItem, tick } from '../rules/ticks.ts';
import type { Activity, Checklist } from '../store/types.ts';
import { filesOfChecklist } from './files.ts';

export function progressCalls(api: Api) {
  const asked = (call: Call) => find(call, 'checklist', call.params.checklistId);
  const modeOf = ({ completionMode, completionRevision }: Checklist) => ({
    completionMode,
    completionRevision,
  });

  api.get('/api/checklists/:checklistId/detail', (call) => {
    const checklist = asked(call);
    return {
      checklist: showChecklist(call.viewer, checklist),
      modeInfo: modeOf(checklist),
      progress: showProgress(call.viewer, checklist),
      files: filesOfChecklist(call, checklist.id).map((file) => ({ _id: file.id, taskId: file.ownerKey })),
      users: peopleAround(call, checklist).map((id) => call.viewer.person(id)),
      currentUser: meOf(call.env, call.user),
    };
  });

  api.get('/api/checklists/:checklistId/mode', (call) => modeOf(asked(call)));
  api.get('/api/checklists/:checklistId/progress', (call) => showProgress(call.viewer, asked(call)));
  api.patch('/api/checklists/:checklistId/items/:itemId/progress', changeProgress);

  api.get('/api/checklists/:checklistId/activity', (call) => {
    const rows = call.env.data.activities.by('resource', asked(call).id);
    const events = rows.flatMap((row) => eventsOf(call, row)).reverse();
    return { events: events.map((event) => () => event) };
  });
}

function changeProgress(call: Call) {
  const { body, user, viewer } = call;
  const { checklist, item, actions } = findItemToChange(call);
  if (!actions.includes('complete')) throw forbidden('You can not tick this item.');
  const mode = body.choice('completionMode', ['shared', 'individual']) ?? checklist.completionMode;
  const revision = body.number('revision') ?? checklist.completionRevision;
  if (mode !== checklist.completionMode || revision !== checklist.completionRevision) throw staleMode();
  const present = completionOf(checklist, item, user.id).revision;
  if ((body.number('itemRevision') ?? present) !== present) {
    throw conflict('ITEM_REVISION_CONFLICT', 'Somebody else changed this item in the meantime.');
  }
  const done = body.flag('done');
  if (done === undefined) throw unreadable('Please say whether the item is done.');
  const after = tick(call, checklist, item, done);
  const stored = storeItem(call, checklist, after);
  tellReview(call, item.review, itemWork(call, stored, after));
  return showEntry(viewer, stored, after);
}

export const staleMode = () =>
  conflict(
    'COMPLETION_REVISION_CONFLICT',
    'The way this checklist is completed has changed in the meantime.',
  );

/** Everyone with access, and everyone who completed something. */
function peopleAround({ env }: Call, checklist: Checklist): string[] {
  const completers = checklist.items.flatMap((item) => Object.values(item.completions).map((row) => row.by));
  const people = [...peopleWith(env.data, checklist, 'view'), ...completers];
  return [...new Set(people)].filter((id) => id !== null);
}

const fieldEvents: Record<string, string> = {
  fileName: 'renamed',
  order: 'reordered',
  completionMode: 'modeChanged',
};

/** Turns an activity into events of the checklist's own history, one for each change. */
function eventsOf({ viewer }: Call, row: Activity): object[] {
  const { email: userEmail, name: userName } = viewer.person(row.actorId);
  const none = { itemId: null, itemText: null, before: null, after: null };
  const event = (type: string, at: string, rest: object = {}) => ({
    type,
    userEmail,
    userName,
    at,
    ...none,
    ...rest,
  });
  if (row.action !== 'updated') return [event(row.action, row.updatedAt)];
  return row.changes.flatMap(({ field, before, after, at }) => {
    const [kind, itemId] = field.split(':');
    if (kind === 'added') return event('added', at, { itemText: after });
    if (kind === 'done') {
      const { done, text } = after as { done: boolean; text: string };
      return done ? event('completed', at, { itemId, itemText: text }) : [];
    }
    if (kind === 'item' && after === undefined) return event('itemRemoved', at, { itemId, itemText: before });
    if (kind === 'item') return event('itemEdited', at, { itemId, itemText: after, before, after });
    const type = fieldEvents[field];
    return type ? event(type, at, type === 'reordered' ? {} : { before, after }) : [];
  });
}
