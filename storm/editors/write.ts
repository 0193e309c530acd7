import type { Act, Kind } from '../history/step.ts';
import type { Phone } from '../world/phone.ts';
import { during } from '../world/tags.ts';
import type { World } from '../world/world.ts';
import type { Origin } from './editor.ts';
import { openList } from './list-editor.ts';
import { openNote } from './note-editor.ts';

/** What people do on the screen of the note or checklist itself. With `begin`, they open an empty one. */
const WRITING: Act[] = ['begin', 'edit', 'edit more', 'save', 'draw', 'paste', 'tick', 'reorder'];

export const isWriting = (act: Act, kind: Kind): boolean =>
  WRITING.includes(act) && (kind === 'note' || (kind === 'checklist' && act !== 'draw' && act !== 'paste'));

type Written = {
  step: number;
  act: Act;
  kind: Kind;
  record: string;
  text: string;
  choice: number;
  /** Null for a record that isn't saved yet. */
  id: string | null;
  origin: Origin;
};

/** Opens the record, if it isn't open yet, and writes in it as soon as it is shown. */
export async function write(world: World, phone: Phone, written: Written): Promise<void> {
  const { time, journal, sightings } = world;
  const { step, act, kind, record, text, choice, id, origin } = written;
  const { app, desk, person } = phone;
  const open = kind === 'note' ? openNote : openList;
  const work = desk.open(record, (tellFailure) => open(app, id, origin, tellFailure, time));
  const { editor } = work;
  await editor.ready;
  if (!person || !desk.isInFront(work)) return;
  sightings.see({ phone: phone.number, userId: person.userId }, editor.shown(), time.now);
  const done = during(step, () => editor.write({ act, text, choice }));
  if (!done) return;
  const { before, after, saved } = done;
  const { workspaceId, name, ...place } = origin;
  const created = act === 'begin' ? { [kind === 'note' ? 'title' : 'fileName']: name, ...place } : {};
  const change = journal.add({
    step,
    phone: phone.number,
    userId: person.userId,
    act,
    kind,
    record,
    fields: { ...created, ...done.fields },
    writing: { word: after.includes(text) ? text : '', before, after },
    madeAt: time.now,
  });
  work.written.push(change);
  saved?.catch(() => {
    change.fate = 'refused';
  });
}
