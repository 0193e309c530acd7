import { deviceOf } from '../history/step.ts';
import type { Records } from '../world/records.ts';
import type { Server } from '../world/server.ts';
import { givesUp, hasNewerWords, isDisputed, replaces } from './disputed.ts';
import type { Change, Decision, Journal } from './journal.ts';
import { isCopy, type Written } from './written.ts';

type Fields = Record<string, unknown>;

const holds = (copy: Fields | null, word: string): boolean => !!copy && JSON.stringify(copy).includes(word);

/**
 * Checks what became of every word that was written in a note or checklist. Each must stand in its record,
 * unless somebody who saw it has removed it, or has chosen another version in a conflict.
 */
export function findLostWords(journal: Journal, server: Server, records: Records): void {
  const { changes, decisions, report } = journal;
  const present = server
    .writings()
    .map((row) => ({ ...row, name: records.nameOf(row.id), text: JSON.stringify(row) }));
  const copies = server.log
    .filter(({ method, body }) => method === 'POST' && isCopy(JSON.stringify(body)))
    .map(({ key }) => records.nameOf(key));
  const writings = changes.flatMap((change) => (change.writing ? [{ ...change.writing, change }] : []));

  const stands = ({ record }: Change, word: string) =>
    present.some(({ name, text }) => text.includes(word) && [record, ...copies].includes(name));

  const wasRemoved = (word: string) =>
    writings.some(({ before, after }) => before.includes(word) && !after.includes(word));

  /** Of titles the last one counts, whether its author had seen the others or not. But no older one may return. */
  function gaveWay({ record, phone, userId, step, fields, writing }: Change): boolean {
    const field = (['title', 'fileName'] as const).find((title) => title in fields);
    if (!field) return false;
    const isNewer = (later: Change) =>
      later.record === record && later.phone === phone && later.userId === userId && later.step > step;
    if (changes.some((later) => isNewer(later) && field in later.fields)) return true;
    const title = present.find(({ name }) => name === record)?.[field];
    if (!title) return false;
    let older = writing?.before;
    while (older && older !== title) older = writings.find(({ after }) => after === older)?.before;
    return older !== title;
  }

  function wasGivenUp(word: string, change: Change, decision: Decision): boolean {
    const { resolution, refused, base, server: merged, shown } = decision;
    if (resolution !== 'server' && resolution !== 'local') return false;
    if (resolution === 'local' && hasNewerWords(word, refused.fields, shown, merged)) return true;
    if (resolution === 'server' && refused.isCreation && decision.record === change.record) return true;
    const sides = { base, local: refused.fields, server: resolution === 'server' ? merged : shown };
    const dropped = resolution === 'server' ? sides.local : sides.server;
    // The items of a list are merged: the person decides only about those that both sides have changed.
    const isMerged = !!base?.items && !!sides.server && holds({ items: dropped?.items }, word);
    if (isMerged) return isDisputed(word, sides);
    const isDropped = resolution === 'server' ? givesUp : replaces;
    return Object.keys(dropped ?? {}).some(
      (name) => holds({ name: dropped![name] }, word) && isDropped(name, sides),
    );
  }

  const isGone = ({ record }: Change) =>
    !present.some(({ name }) => name === record) && changes.some(({ act }) => act === 'delete');

  for (const { word, change } of writings) {
    if (!word || change.fate !== 'done' || stands(change, word) || wasRemoved(word)) continue;
    if (gaveWay(change) || isGone(change) || decisions.some((row) => wasGivenUp(word, change, row))) continue;
    report('lost', `Nobody has removed "${word}" from ${change.record}, where step ${change.step} wrote it`);
  }
}

/** Checks that no note or checklist holds a word twice: each was written once. */
export function findDoubledWords({ changes, report }: Journal, server: Server, records: Records): void {
  const words = changes.flatMap(({ writing }) => writing?.word || []);
  for (const row of server.writings()) {
    const text = JSON.stringify(row);
    for (const word of words) {
      if (text.indexOf(word) !== text.lastIndexOf(word)) {
        report('doubled', `"${word}" stands twice in ${records.nameOf(row.id)}`);
      }
    }
  }
}

/** Checks that every word comes from the account and the phone of the person who wrote it. */
export function findForeignWords({ changes, report }: Journal, written: Written[]): void {
  const bodies = written.map(({ fields }) => JSON.stringify(fields));
  for (const { writing, userId, phone, record } of changes) {
    const row = writing?.word && written[bodies.findIndex((body) => body.includes(writing.word))];
    if (!row || (row.userId === userId && deviceOf(row.phone) === deviceOf(phone))) continue;
    report('foreign change', `What was written on phone ${phone} in ${record} came with ${row.call}`);
  }
}
