import type { Change } from '../judge/journal.ts';
import type { Editor } from './editor.ts';

type Work = {
  record: string;
  editor: Editor;
  /** What isn't known to be saved yet. */
  written: Change[];
  /** The person was told that something couldn't be saved. */
  hasFailed: boolean;
};

/** Tells under which id a phone or the server has a record. */
type NameId = (id: string, record: string) => void;

/** Long enough for an open editor to save by itself, or to give up waiting for an answer and store its changes. */
const TIME_TO_SAVE_MS = 60_000;

/** The notes and checklists that are open in one run of an app, or that were left and are still being saved. */
export class Desk {
  readonly #works = new Set<Work>();
  #open: Work | null = null;
  /** Since when the app has been in the background; `Infinity` while it isn't. */
  #awaySince = Infinity;
  readonly #nameId: NameId;
  /** Long enough for the app to store everything after it was put away. */
  readonly #timeToStore: number;

  constructor(nameId: NameId, timeToStore: number) {
    this.#nameId = nameId;
    this.#timeToStore = timeToStore;
  }

  /** Opens a record in place of the one that is open now. */
  open(record: string, make: (tellFailure: () => void) => Editor): Work {
    if (this.#open?.record === record) return this.#open;
    this.leave();
    // A record that is opened again may go on with its old store, which tells of failures here.
    const tellFailure = () => {
      for (const work of this.#works) if (work.record === record) work.hasFailed = true;
    };
    const editor = make(tellFailure);
    const work: Work = { record, editor, written: [], hasFailed: false };
    this.#works.add(work);
    this.#open = work;
    return work;
  }

  hasOpen = (record: string): boolean => this.#open?.record === record;

  isAway = (): boolean => this.#awaySince < Infinity;

  /** The app goes to the background. What has failed before is tried again: a loss is no longer excused. */
  putAway(now: number): void {
    if (this.isAway()) return;
    this.vanish(now);
    for (const work of this.#works) work.hasFailed = false;
  }

  /** As if it were put away, but the app isn't told. */
  vanish(now: number): void {
    if (!this.isAway()) this.#awaySince = now;
  }

  takeUp(): void {
    this.#awaySince = Infinity;
  }

  /** Whether the person can write in it now. */
  isInFront = (work: Work): boolean => work === this.#open && !this.isAway();

  leave(): void {
    this.#open?.editor.close();
    this.#open = null;
  }

  /** Notes which changes the phone has saved by now: nothing excuses their loss any more. */
  takeStock(now: number): void {
    for (const work of this.#works) if (work.editor.isSaved()) this.#isSafe(work, now);
  }

  /**
   * The app is killed. It may lose what it had no time to store, or couldn't. Returns whether it had time to store
   * all that was done before it was left.
   */
  end(now: number): boolean {
    this.takeStock(now);
    const wasAway = now - this.#awaySince >= this.#timeToStore;
    for (const work of this.#works) {
      const { tellsAfter, isInField } = work.editor;
      work.written = work.written.filter(
        ({ madeAt, writing }) => now - madeAt >= tellsAfter && !isInField?.(writing?.after ?? ''),
      );
      const isOld = work.written.every(({ madeAt }) => now - madeAt >= TIME_TO_SAVE_MS);
      const hadTime = wasAway || (isOld && work.editor.savesByItself);
      if (hadTime && !work.hasFailed) this.#isSafe(work, now);
    }
    return wasAway;
  }

  /** The phone had all the time and connection it needed. */
  expectAll(now: number): void {
    for (const work of this.#works) this.#isSafe(work, now);
  }

  #isSafe(work: Work, now: number): void {
    const id = work.editor.id();
    if (id) this.#nameId(id, work.record);
    for (const change of work.written) {
      if (change.fate === 'unsure') Object.assign(change, { fate: 'done', answeredAt: now });
    }
    Object.assign(work, { written: [], hasFailed: false });
    if (work !== this.#open) this.#works.delete(work);
  }
}
