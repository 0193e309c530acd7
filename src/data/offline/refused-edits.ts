import type { SqlConnection } from '@/platform/storage/database';
import { LONGEST_NOTE, NAMES, TEXTS } from '../content-fields';
import { isSameContent } from '../is-same';
import type { Id } from '../records';
import { readStoredRecord } from './copies/stored-records';
import { insistently } from './insistently';
import { classify } from './ledger/classify';
import { changeLedger, type Ledger, ledgerOf } from './ledger/ledger';
import type { Fields, OfflineOperation } from './ledger/operation';
import { parseFields } from './ledger/rows';
import { translate } from './ledger/translator';
import { withKey } from './merge';
import { METADATA_KEYS } from './metadata-keys';

const only = (fields: Fields, isWanted: (name: string) => boolean): Fields =>
  Object.fromEntries(Object.entries(fields).filter(([name]) => isWanted(name)));

const refusedEdits = (ledger: Ledger, id: Id): OfflineOperation[] =>
  ledger.operations.filter(
    ({ status, operation_type, resource_id }) =>
      status === 'conflict' && operation_type === 'update' && resource_id === translate(ledger, id),
  );

/**
 * The body of a save, without fields that only repeat refused values: an editor that was open before the
 * refusal still shows these, and the user is being asked about them already.
 */
function withoutRepeated(ledger: Ledger, id: Id, body: Fields, base: Fields): Fields {
  const edits = refusedEdits(ledger, id);
  const isRepeated = (name: string) =>
    !METADATA_KEYS.includes(name) &&
    name in base &&
    isSameContent(body[name], base[name]) &&
    edits.some(({ payload }) => name in payload && isSameContent(payload[name], base[name]));
  return Object.keys(body).some(isRepeated) ? only(body, (name) => !isRepeated(name)) : body;
}

const saysNothing = (body: Fields) => Object.keys(body).every((name) => METADATA_KEYS.includes(name));

/**
 * The title, text, drawing and photos of a note that the server refused. Editors keep showing them until the user
 * has chosen between the versions. `__v` is the revision that they were written on. Null if editors show the server's
 * version.
 */
export function refusedVersion(ledger: Ledger, noteId: Id): Fields | null {
  const edits = refusedEdits(ledger, noteId).map(({ payload }) => payload);
  const all: Fields = Object.assign({}, ...edits);
  // The photos belong to the text.
  const names = TEXTS.some((name) => name in all) ? ['title', ...TEXTS, 'images'] : ['title'];
  const fields = only(all, (name) => names.includes(name));
  if (saysNothing(fields)) return null;
  return { ...fields, __v: Math.min(...edits.map(({ baseRevision }) => Number(baseRevision ?? 0))) };
}

/** What a save returns if nothing of it had to be sent: only the record's id. */
export const nameOf = ({ id }: Fields): Fields => ({ _id: id, id });

type Save = { path: string; method: string; body: Fields; base?: Fields; key: string };

/**
 * Merges into a refused version what was written in its fields since: if it were sent, it would overwrite the
 * server's. Also returns the rest of the body to send, or null if nothing is left.
 */
function mergeIntoRefused(
  ledger: Ledger,
  { path, method, body: given, base = {}, key }: Save,
): { ledger: Ledger; body: Fields | null } {
  const change = classify(path, method, given);
  if (change?.operationType !== 'update') return { ledger, body: given };
  const body = withoutRepeated(ledger, change.resourceId, given, base);
  if (body !== given && saysNothing(body)) return { ledger, body: null };
  const version = change.resourceType === 'note' ? refusedVersion(ledger, change.resourceId) : null;
  if (!version) return { ledger, body };
  const edits = refusedEdits(ledger, change.resourceId);
  // A title that wasn't typed on a refused one replaces it. The photos belong to the text.
  const isRefused = (name: string) =>
    name === 'title'
      ? 'title' in base && edits.some(({ payload }) => payload.title === base.title)
      : name in version || (name === 'images' && 'richContent' in version);
  /** The refused edit that a field was written on, or that it repeats. */
  const placeOf = (name: string): OfflineOperation | undefined => {
    const isOn = ({ payload }: OfflineOperation) =>
      !(name in base) || [base, body].some((fields) => isSameContent(fields[name], payload[name]));
    const holding = edits.filter(({ payload }) => name in payload);
    return holding.length > 0 ? holding.findLast(isOn) : placeOf('richContent');
  };
  const places = new Map(Object.keys(only(body, isRefused)).map((name) => [name, placeOf(name)]));
  // What was written on another text, such as the server's, must not replace a refused one. A title stands for itself.
  if ([...places.values()].includes(undefined)) for (const name of [...TEXTS, 'images']) places.delete(name);
  if (places.size === 0) return { ledger, body };
  const kept = only(body, (name) => places.has(name));
  // The base revision was sent for the text and the drawing.
  const isNeeded = TEXTS.some((name) => name in body && !(name in kept));
  const rest = only(body, (name) => !(name in kept) && (name !== 'baseRevision' || isNeeded));
  const isAll = saysNothing(rest);
  const operations = ledger.operations.map((operation) => {
    const fields = only(kept, (name) => places.get(name) === operation);
    if (Object.keys(fields).length === 0) return operation;
    // With a rest, the save goes on under its key.
    const payload = { ...operation.payload, ...fields, ...(isAll ? withKey(operation, key) : {}) };
    return { ...operation, payload };
  });
  return { ledger: { ...ledger, operations }, body: isAll ? null : rest };
}

export const isTooLong = ({ richContent }: Fields): boolean =>
  String(richContent ?? '').length > LONGEST_NOTE;

/**
 * Like `mergeIntoRefused`. But once a text that was too long has been shortened, it is sent with all else that was
 * refused with it, unless the server's text has changed since. A title stays with the question if there is a newer one.
 */
export async function mergeUnlessShortened(
  transaction: SqlConnection,
  userId: string,
  ledger: Ledger,
  save: Save,
): Promise<{ ledger: Ledger; body: Fields | null }> {
  const kept = mergeIntoRefused(ledger, save);
  const place = ledger.operations.findIndex(
    ({ payload }, i) => isTooLong(payload) && !isTooLong(kept.ledger.operations[i]!.payload),
  );
  const refused = ledger.operations[place];
  // Copies hide what another window has written until the server has it: that text waits for the choice.
  if (!refused || refused.payload.window) return kept;
  const stored = await readStoredRecord(transaction, userId, 'note', refused.resource_id);
  // The stored copy may still have the long text. Without one, nobody has written here since.
  const base = parseFields(refused.base_data_json);
  if (stored && !isTooLong(stored) && !isSameContent(stored.richContent, base.richContent)) return kept;
  const hasNewer = (name: string) =>
    stored && ![base, refused.payload].some((fields) => isSameContent(fields[name], stored[name]));
  const { clientOperationId, ...whole } = kept.ledger.operations[place]!.payload;
  const fields = only(whole, (name) => !(NAMES.includes(name) && hasNewer(name)));
  const revisions = [fields, kept.body].flatMap((body) => body?.baseRevision ?? []);
  // What was written in other refused edits stays with them. The key goes with what is sent.
  const operations = ledger.operations.map((operation, i) => {
    const { payload } = kept.ledger.operations[i]!;
    if (payload === operation.payload) return operation;
    const { clientOperationId } = operation.payload;
    const merged =
      i === place ? { ...operation.payload, ...only(payload, (name) => NAMES.includes(name)) } : payload;
    return { ...operation, payload: { ...merged, clientOperationId } };
  });
  const baseRevision = Math.min(...revisions.map(Number));
  return { ledger: { ...ledger, operations }, body: { ...fields, ...kept.body, baseRevision } };
}

/** Like `mergeUnlessShortened`, for a save that would be sent without the queue. */
export async function mergeSaveIntoRefused(userId: string, save: Save): Promise<Fields | null> {
  let rest: Fields | null = save.body;
  if (mergeIntoRefused(ledgerOf(userId), save).body === rest) return rest;
  await insistently(() =>
    changeLedger(userId, async (transaction, ledger) => {
      const kept = await mergeUnlessShortened(transaction, userId, ledger, save);
      rest = kept.body;
      return kept.ledger;
    }),
  );
  return rest;
}
