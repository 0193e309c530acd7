import { recordsOf } from '../world/phone.ts';
import type { Records } from '../world/records.ts';
import type { Exchange } from '../world/server.ts';
import { stepOf } from '../world/tags.ts';

type Fields = Record<string, unknown>;

/** A change that the server has carried out. */
export type Written = {
  at: number;
  phone: number;
  userId: string;
  /** The step in which the phone made the key of the request. */
  step: number;
  record: string;
  /** The id of the checklist item, if the change is a tick. */
  item: string | undefined;
  isCreation: boolean;
  /** Sent by the screen of a note or checklist, perhaps. Then it may hold what was written in several steps. */
  isAutosave: boolean;
  fields: Fields;
  key: string;
  call: string;
};

/** The fields with texts that people write. Each step makes up a new text. */
export const TEXTS = ['name', 'title', 'description', 'richContent', 'fileName'];

/** What is written in notes and checklists. */
export const CONTENT = ['title', 'richContent', 'drawingData', 'fileName', 'items'];

const ORDERS = ['/api/tasks/reorder', '/api/me/list-order'];

export const isChange = ({ method, path }: Exchange) => method !== 'GET' && !path.startsWith('/api/mobile/');

export function writtenBy(log: readonly Exchange[], records: Records): Written[] {
  return log
    .filter((exchange) => isChange(exchange) && exchange.status === 200 && !exchange.isRepeat)
    .map(({ at, phone, userId, method, path, key, body, text }) => {
      const answersRecord = method === 'POST' && !ORDERS.includes(path);
      const isCreation = answersRecord && !path.endsWith('/transfer');
      const [, ticked, item] = /^\/api\/checklists\/([^/]+)\/items\/([^/]+)/.exec(path) ?? [];
      const id = answersRecord ? JSON.parse(text)._id : (ticked ?? body.id ?? body.projectId);
      const record = records.nameOf(id);
      const call = `${method} ${path} ${JSON.stringify(body)}`;
      const step = stepOf(key);
      // Such a screen often saves after a while, and not in the step in which something was written.
      const isAutosave =
        /notes|checklists/.test(path) && (step === 0 || CONTENT.some((name) => name in body));
      return { at, phone, userId, step, record, item, isCreation, isAutosave, fields: body, key, call };
    });
}

/** A record as an answer of the server showed it to a phone. A refusal may contain it too. */
export type Told = Pick<Written, 'at' | 'phone' | 'userId' | 'record' | 'fields'>;

export function toldBy(log: readonly Exchange[], records: Records): Told[] {
  return log.flatMap((exchange) => {
    const { at, phone, userId, path, status, text } = exchange;
    const isList = path.startsWith('/api/me/app-data');
    if (status === 304 || (!isList && !isChange(exchange))) return [];
    const answer = JSON.parse(text);
    const told: Fields[] = answer.projects ? recordsOf(answer) : [answer.serverData ?? answer];
    return told
      .filter(({ _id }) => _id)
      .map((fields) => ({ at, phone, userId, record: records.nameOf(fields._id), fields }));
  });
}

/** What the app adds to the title of a copy. */
const COPY = ' (yerel kopya)';

/** Whether this record, as JSON, is a copy: a second window makes one of a note that somebody else has changed too. */
export const isCopy = (record: string): boolean => record.includes(`${COPY}"`);

/** A field's value as a text to compare: with names for ids, and without the mark in the title of a copy. */
export function formOf(records: Records, name: string, value: unknown): string {
  if (/Id$/.test(name)) return value ? records.nameOf(value) : '';
  if (name === 'title' || name === 'fileName') return JSON.stringify(value).replaceAll(COPY, '');
  return JSON.stringify(value);
}
