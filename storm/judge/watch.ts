import { KNOWN, secretOf } from '../history/start.ts';
import type { Person, Phone, View } from '../world/phone.ts';
import type { Records } from '../world/records.ts';
import type { Exchange } from '../world/server.ts';
import { stepOf } from '../world/tags.ts';
import type { Time } from '../world/time.ts';
import type { Change, Journal } from './journal.ts';
import { watchScreens } from './screen.ts';
import type { Sightings } from './sightings.ts';
import { isCopy } from './written.ts';

type Surroundings = {
  people: Person[];
  records: Records;
  journal: Journal;
  sightings: Sightings;
  time: Time;
  tell?: (text: string) => void;
};

const LOCAL_ID = /local:(project|task|note|checklist):[0-9a-f-]{36}/i;
// Not searched for local ids: the people of a history write some into their texts.
const WRITTEN = ['name', 'title', 'description', 'richContent', 'fileName', 'text'];

/** Checks what is drawn and what is sent while a history runs. */
export function watch({ people, records, journal, sightings, time, tell }: Surroundings) {
  const screens = watchScreens(records, journal);

  function findSecrets(userId: string, value: unknown, what: string): void {
    const text = JSON.stringify(value);
    for (const person of people) {
      if (person.userId === userId || !text.includes(secretOf(person.name))) continue;
      journal.report('foreign data', `${what} holds something of ${person.name}`);
    }
  }

  /**
   * The name of the record with this text, if it was begun on a screen of its own. `id` is the record's local id,
   * or the key of the request that creates it: copies keep their own names.
   */
  function begunWith(content: object, id: string): string | undefined {
    if (journal.decisions.some(({ step }) => step === stepOf(id))) return undefined;
    const text = JSON.stringify(content);
    // It may be made while another record's step is under way.
    if (isCopy(text)) return stepOf(id) ? `#${stepOf(id)} (copy)` : undefined;
    // Until the person names it, it is called after the step that began it.
    const step = /(\d+) \(new\)"/.exec(text)?.[1];
    if (step) return `#${step}`;
    const isFrom = ({ writing, fields }: Change) =>
      writing &&
      [writing.word, fields.title, fields.fileName].some((word) => word && text.includes(String(word)));
    const record = journal.changes.find(isFrom)?.record;
    // What was there from the start wasn't begun: this is a copy of it, which has got another name.
    return KNOWN.some(({ name }) => name === record) ? undefined : record;
  }

  function read(exchange: Exchange): void {
    const { phone, userId, method, path, body, status, isRepeat, key } = exchange;
    const call = `${method} ${path} ${JSON.stringify(body)}`;
    tell?.(`phone ${phone} sent ${call} ${key} → ${status}${isRepeat ? ' again' : ''}`);
    records.learn(exchange, method === 'POST' ? begunWith(body, key) : undefined);
    screens.learn(exchange);
    findSecrets(userId, body, `A request of phone ${phone}`);
    if (LOCAL_ID.test(path) || namesLocalId(body)) journal.report('local id sent', call);
  }

  return {
    knows: (userId: string) => people.find((person) => person.userId === userId) ?? null,
    nameOf: (id: string) => records.nameOf(id),
    nameId: (id: string, name: string) => records.nameId(id, name),
    sees(phone: Phone, view: View) {
      const { person, number } = phone;
      if (!person) return;
      for (const record of view.records) {
        const name = /^local:(note|checklist)/.test(record._id) && begunWith(record, record._id);
        if (name) records.nameId(record._id, name);
      }
      screens.check(phone, view);
      const viewer = { phone: number, userId: person.userId };
      for (const record of view.records) sightings.see(viewer, record, time.now);
      findSecrets(person.userId, view.records, `What phone ${number} shows to ${person.name}`);
    },
    notices: (phone: number, text: string) => tell?.(`phone ${phone}: ${text}`),
    overhears(exchange: Exchange) {
      try {
        read(exchange);
      } catch (error) {
        // If this threw, the phone would take it for a lost connection.
        journal.report('fault of the storm', String((error as Error).stack));
      }
    },
  };
}

export const namesLocalId = (value: unknown): boolean => {
  if (typeof value === 'string') return LOCAL_ID.test(value);
  if (typeof value !== 'object' || value === null) return false;
  return Object.entries(value).some(
    ([name, entry]) => LOCAL_ID.test(name) || (!WRITTEN.includes(name) && namesLocalId(entry)),
  );
};
