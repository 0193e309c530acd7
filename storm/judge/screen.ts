import { deviceOf, isNew, SECOND_WINDOW } from '../history/step.ts';
import type { Phone, View } from '../world/phone.ts';
import type { Records } from '../world/records.ts';
import type { Exchange } from '../world/server.ts';
import type { Change, Journal } from './journal.ts';
import { formOf, isChange, TEXTS, writtenBy } from './written.ts';

/**
 * Checks what the phones show while a history runs. No record may appear twice. What a person has saved on a
 * phone must appear on it, unless others have written something newer.
 */
export function watchScreens(records: Records, journal: Journal) {
  /** When each text first reached the server. `first` and `last` number its first and its latest arrival. */
  const arrivals = new Map<string, { at: number; first: number; last: number }>();
  let count = 0;
  /** Records of which a phone's changes were refused: that phone may show the server's copy again. */
  const disputed = new Set<string>();
  const textOf = (record: string, name: string, value: unknown) =>
    `${record}, ${name}: ${formOf(records, name, value)}`;

  const isCompanys = (record: string) => records.get(record)?.person === null;

  const creationOf = (record: string) =>
    journal.changes.find(({ act, ...change }) => isNew(act) && change.record === record);

  /**
   * If a second window is closed before it knows that its new record has reached the server, the first one shows it
   * beside the server's copy until it has sent it again.
   */
  const isSentAgain = (name: string, copies: { _id: string }[]): boolean =>
    (creationOf(name)?.phone ?? 0) >= SECOND_WINDOW && copies.some(({ _id }) => _id.startsWith('local:'));
  /** When a phone had read what it showed twice. What was written in one of the two may show only with the next read. */
  const readTwice = new Map<string, number>();

  /** Records that were made within a disputed one count as disputed too. */
  function isDisputed(phone: number, record: string): boolean {
    if (disputed.has(`${deviceOf(phone)} ${record}`)) return true;
    const places = Object.entries(creationOf(record)?.fields ?? {}).filter(
      ([name, id]) => /Id$/.test(name) && id,
    );
    return places.some(([, id]) => isDisputed(phone, records.nameOf(id)));
  }

  /**
   * Whether the record may be gone, so that a screen needn't show it. A task also disappears with its project
   * or parent. To keep this simple, any deletion and any archived task excuse every missing task.
   */
  const mayBeGone = ({ record, kind }: Change): boolean =>
    (journal.wasShutOut && isCompanys(record)) ||
    journal.changes.some((other) =>
      kind === 'task'
        ? other.act === 'delete' || (other.act === 'archive' && other.kind === 'task')
        : other.act === 'delete' && other.record === record,
    );

  /** The person's last texts from this phone, by record and field. */
  function lastTexts({ number, person }: Phone): Map<string, Change> {
    const last = new Map<string, Change>();
    for (const change of journal.changes) {
      if (change.phone !== number || change.userId !== person?.userId || change.fate === 'refused') continue;
      for (const name of TEXTS) if (name in change.fields) last.set(`${change.record} ${name}`, change);
      for (const [name, value] of Object.entries(change.repeated)) {
        const place = `${change.record} ${name}`;
        if (last.get(place)?.fields[name] !== value) last.set(place, { ...change, fields: change.repeated });
      }
    }
    return last;
  }

  /**
   * Whether a screen that was read at `readAt` must show a saved text. A text that was sent without the queue
   * appears only with the next read, and a second window has no queue.
   */
  function isDue(text: string, { answeredAt, fate, phone }: Change, readAt: number): boolean {
    const arrival = arrivals.get(text);
    if (phone >= SECOND_WINDOW)
      return fate === 'done' && !!arrival && readAt > Math.max(arrival.at, answeredAt);
    const wasQueued = !arrival || arrival.at > answeredAt;
    return fate === 'done' && (wasQueued || readAt > answeredAt);
  }

  return {
    learn(exchange: Exchange) {
      if (!isChange(exchange) || exchange.isRepeat) return;
      const { body, key, status, phone, at } = exchange;
      if (status >= 400) disputed.add(`${deviceOf(phone)} ${records.nameOf(body.id ?? key)}`);
      for (const { record, fields } of writtenBy([exchange], records)) {
        for (const name of TEXTS.filter((text) => text in fields)) {
          const text = textOf(record, name, fields[name]);
          count += 1;
          arrivals.set(text, { at, first: count, ...arrivals.get(text), last: count });
        }
      }
    },

    check(phone: Phone, { records: drawn, readAt, covers }: View) {
      const shown = new Map<string, View['records'][number]>();
      for (const record of drawn) {
        const name = records.nameOf(record._id);
        const other = shown.get(name);
        if (other && isSentAgain(name, [record, other])) readTwice.set(`${phone.number} ${name}`, readAt);
        else if (other) journal.report('shown twice', `Phone ${phone.number} shows ${name} twice`);
        shown.set(name, record);
        if (!(record.name ?? record.title ?? record.fileName))
          journal.report('nameless', `Phone ${phone.number} shows ${name} without its name`);
      }
      for (const change of journal.changes) {
        const { record, act, step } = change;
        const isOwn = change.phone === phone.number && change.userId === phone.person?.userId;
        const isCovered = covers === 'everybody' || (covers === 'company' && isCompanys(record));
        if (!isNew(act) || !isOwn || !isCovered || shown.has(record)) continue;
        if (mayBeGone(change) || isDisputed(phone.number, record)) continue;
        const name = TEXTS.find((text) => text in change.fields)!;
        if (!isDue(textOf(record, name, change.fields[name]), change, readAt)) continue;
        journal.report('missing', `Phone ${phone.number} lacks ${record} after step ${step} was saved`);
      }
      for (const [place, change] of lastTexts(phone)) {
        const { record, fields, step } = change;
        const present = shown.get(record);
        const name = place.slice(record.length + 1);
        const saved = textOf(record, name, fields[name]);
        if (!present || isDisputed(phone.number, record)) continue;
        if (readTwice.get(`${phone.number} ${record}`) === readAt) continue;
        if (!isDue(saved, change, readAt)) continue;
        const text = textOf(record, name, present[name]);
        const isNewer = (arrivals.get(text)?.last ?? -1) > (arrivals.get(saved)?.first ?? Infinity);
        if (text === saved || isNewer) continue;
        journal.report('old text shown', `Phone ${phone.number} shows ${text} after step ${step} was saved`);
      }
    },
  };
}
