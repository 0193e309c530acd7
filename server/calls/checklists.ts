import type { Api, Call } from '../calls.ts';
import { showChecklist } from '../records/checklist.ts';
import { againstRule, forbidden } from '../refusals.ts';
import { newChecklist, newItem } from '../rules/defaults.ts';
import { mergeItems } from '../rules/items.ts';
import { readChangedPeople, readPeople } from '../rules/people/read-people.ts';
import { readImages } from '../rules/pictures.ts';
import { placeToCreateIn, refuseTakenSlot } from '../rules/places.ts';
import { fieldsReader, text } from '../rules/read-fields.ts';
import { create, find, needOne, revise, target } from '../rules/records.ts';
import { recordsIn } from '../rules/scope.ts';
import { see, seeOwnChange } from '../rules/sightings.ts';
import type { Checklist } from '../store/types.ts';
import { actionOf, changeState, readArchived, readMove, removeRecord, stateAsked } from './linked-states.ts';
import { staleMode } from './progress.ts';

const modes = ['shared', 'individual'] as const;

const readFields = fieldsReader<Checklist, 'items' | 'completionMode' | 'completionRevision'>({
  fileName: text,
  color: text,
  images: readImages,
});

export function checklistCalls(api: Api) {
  api.get('/api/checklists', (call) => {
    const { id, q } = call.query;
    if (id) return showChecklist(call.viewer, find(call, 'checklist', id));
    const rows = recordsIn(call, 'checklist', stateAsked(call));
    return rows.filter((row) => !q || holds(row, q)).map((row) => () => showChecklist(call.viewer, row));
  });

  api.post('/api/checklists', createChecklist);
  api.put('/api/checklists', changeChecklist);
  api.patch('/api/checklists', (call) => showChecklist(call.viewer, changeState(call, 'checklist')));
  api.delete('/api/checklists', (call) => removeRecord(call, 'checklist'));
}

function holds(checklist: Checklist, words: string): boolean {
  const wanted = words.trim().toLowerCase();
  return [checklist.fileName, ...checklist.items.map((item) => item.text)].some((text) =>
    text.toLowerCase().includes(wanted),
  );
}

function createChecklist(call: Call) {
  const { body, env, user } = call;
  const place = placeToCreateIn(call, {
    workspaceId: body.reference('workspaceId'),
    projectId: body.reference('projectId'),
    taskId: body.reference('taskId'),
  });
  const isArchived = body.choice('status', ['active', 'completed']) === 'completed';
  if (!isArchived) refuseTakenSlot(call, { id: '', kind: 'checklist', ...place });
  const completionMode = body.choice('completionMode', modes) ?? 'shared';
  const checklist = create<Checklist>(call, {
    ...newChecklist,
    ...place,
    ...readFields(body),
    completionMode,
    items: mergeItems(call, { items: [], completionMode }, body.list('items') ?? []),
    contentChangedBy: { [user.id]: env.stamp() },
    people: readPeople(call, body, 'assignees') ?? [],
    archivedAt: isArchived ? env.stamp() : null,
  });
  see(call, checklist);
  return showChecklist(call.viewer, checklist);
}

function changeChecklist(call: Call) {
  const { body, env, user } = call;
  const checklist = target(call, 'checklist', 'edit', 'assign');
  const mode = body.choice('completionMode', modes);
  if (mode && mode !== checklist.completionMode) return changeMode(call, checklist, mode);
  const fields = readFields(body.changing(checklist));
  const items = body.list('items');
  if (items) fields.items = mergeItems(call, checklist, items);
  const move = readMove(call, checklist);
  const changes: Partial<Checklist> = {
    ...fields,
    ...move,
    ...readArchived(call, checklist, 'completed', move),
  };
  if (Object.keys(changes).length > 0) needOne(call, checklist, ['edit']);
  if (Object.keys(fields).length > 0) {
    changes.contentChangedBy = { ...checklist.contentChangedBy, [user.id]: env.stamp() };
  }
  const people = readChangedPeople(call, checklist, 'assignees');
  const stored = revise(call, checklist, { ...changes, ...people }, actionOf(changes));
  if (items) seeOwnChange(call, stored);
  return showChecklist(call.viewer, stored);
}

/** A new mode removes all ticks, so the owner has to confirm it. */
function changeMode(call: Call, checklist: Checklist, completionMode: Checklist['completionMode']) {
  const { body, user, viewer } = call;
  if (checklist.ownerId !== user.id) throw forbidden('Only the owner can change how this is completed.');
  if (body.number('completionRevision') !== checklist.completionRevision) throw staleMode();
  if (!body.flag('confirmCompletionModeChange'))
    throw againstRule('Please confirm that all ticks will be removed.');
  const items = checklist.items.map((item) => ({ ...item, completions: {}, review: newItem.review }));
  const completionRevision = checklist.completionRevision + 1;
  return showChecklist(viewer, revise(call, checklist, { completionMode, completionRevision, items }));
}
