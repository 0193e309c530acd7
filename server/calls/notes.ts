import type { Body } from '../body.ts';
import type { Api, Call } from '../calls.ts';
import { showNote } from '../records/content.ts';
import { againstRule } from '../refusals.ts';
import { newNote } from '../rules/defaults.ts';
import { readChangedPeople, readPeople } from '../rules/people/read-people.ts';
import { readDrawing, readImages } from '../rules/pictures.ts';
import { placeToCreateIn, refuseTakenSlot } from '../rules/places.ts';
import { fieldsReader, text } from '../rules/read-fields.ts';
import { create, find, needOne, revise, target } from '../rules/records.ts';
import { recordsIn } from '../rules/scope.ts';
import { see, seeOwnChange } from '../rules/sightings.ts';
import type { Note } from '../store/types.ts';
import { actionOf, changeState, readArchived, readMove, removeRecord, stateAsked } from './linked-states.ts';

const maxContent = 50_000;

function readContent(body: Body) {
  const content = body.text('richContent') ?? '';
  if (content.length > Math.max(maxContent, body.storedLength('richContent'))) {
    throw againstRule('This note is too long. Please split it into several notes.', 'TOO_LONG');
  }
  return content;
}

const readFields = fieldsReader<Note>({
  title: text,
  richContent: readContent,
  drawingData: readDrawing,
  images: readImages,
});

export function noteCalls(api: Api) {
  api.get('/api/notes', (call) => {
    if (call.query.id) return showNote(call.viewer, find(call, 'note', call.query.id));
    return recordsIn(call, 'note', stateAsked(call)).map((note) => () => showNote(call.viewer, note));
  });

  api.post('/api/notes', (call) => {
    const { body, env, user } = call;
    const place = placeToCreateIn(call, {
      workspaceId: body.reference('workspaceId'),
      projectId: body.reference('projectId'),
      taskId: body.reference('taskId'),
    });
    const isArchived = body.choice('status', ['active', 'archived']) === 'archived';
    if (!isArchived) refuseTakenSlot(call, { id: '', kind: 'note', ...place });
    const note = create<Note>(call, {
      ...newNote,
      ...place,
      ...readFields(body),
      contentChangedBy: { [user.id]: env.stamp() },
      people: readPeople(call, body, 'sharedWith') ?? [],
      archivedAt: isArchived ? env.stamp() : null,
    });
    see(call, note);
    return showNote(call.viewer, note);
  });

  api.put('/api/notes', changeNote);
  api.patch('/api/notes', (call) => showNote(call.viewer, changeState(call, 'note')));
  api.delete('/api/notes', (call) => removeRecord(call, 'note'));
}

function changeNote(call: Call) {
  const { env, user, body } = call;
  const note = target(call, 'note', 'edit', 'share');
  const fields = readFields(body.changing(note));
  const move = readMove(call, note);
  const changes: Partial<Note> = { ...fields, ...move, ...readArchived(call, note, 'archived', move) };
  if (Object.keys(changes).length > 0) needOne(call, note, ['edit']);
  if (Object.keys(fields).length > 0) {
    changes.contentChangedBy = { ...note.contentChangedBy, [user.id]: env.stamp() };
  }
  const people = readChangedPeople(call, note, 'sharedWith');
  const stored = revise(call, note, { ...changes, ...people }, actionOf(changes));
  if (fields.richContent !== undefined) seeOwnChange(call, stored);
  return showNote(call.viewer, stored);
}
