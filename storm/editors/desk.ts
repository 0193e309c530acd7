import type { Change } from '../judge/journal.ts';
import { during } from '../world/tags.ts';
import type { Editor } from './editor.ts';

type Work = {
  record: string;
  editor: Editor;
  /** The step in which it was opened: the ids of a new record tell by it which one they belong to. */
  step: number;
  /** What isn't known to be saved yet. */
  written: Change[];
  /** The person was told that something couldn't be saved. */
  hasFailed: boolean;
};

/** Long enough for the app to store everything after it was put away. */
const TIME_TO_STORE_MS = 3000;

/** The notes and checklists that are open in one run of an app, or that were left and are still being saved. */
export class Desk {
  readonly #works = new Set<Work>();
  #open: Work | null = null;
  #awaySince = Infinity;

  /** Opens a record in place of the one that is open now. */
  open(record: string, step: number, make: (tellFailure: () => void) => Editor): Work {
    if (this.#open?.record === record) return this.#open;
    this.leave();
    const tellFailure = () => {
      work.hasFailed = true;
    };
    const editor = during(step, () => make(tellFailure));
    const work: Work = { record, editor, step, written: [], hasFailed: false };
    this.#works.add(work);
    this.#open = work;
    return work;
  }

  hasOpen = (record: string): boolean => this.#open?.record === record;

  /** Whether the person can write in it now. */
  isInFront = (work: Work): boolean => work === this.#open && this.#awaySince === Infinity;

  leave(): void {
    const work = this.#open;
    if (work) during(work.step, work.editor.close);
    this.#open = null;
  }

  /** The app goes to the background, or comes back. */
  setAway(isAway: boolean, now: number): void {
    const work = this.#open;
    if (isAway && work) during(work.step, work.editor.finish);
    this.#awaySince = isAway ? Math.min(this.#awaySince, now) : Infinity;
  }

  /** Notes which changes the phone has saved by now: nothing excuses their loss any more. */
  takeStock(now: number): void {
    for (const work of this.#works) if (work.editor.isSaved()) this.#isSafe(work, now);
  }

  /** The ids of the records, by their names in the history. */
  *ids(): Iterable<[name: string, id: string]> {
    for (const { record, editor } of this.#works) {
      const id = editor.id();
      if (id) yield [record, id];
    }
  }

  /** The app is killed. It may lose what it had no time to store, or couldn't. */
  end(now: number): void {
    this.takeStock(now);
    const hadTime = now - this.#awaySince >= TIME_TO_STORE_MS;
    for (const work of this.#works) if (hadTime && !work.hasFailed) this.#isSafe(work, now);
  }

  /** The phone had all the time and connection it needed. */
  expectAll(now: number): void {
    for (const work of this.#works) this.#isSafe(work, now);
  }

  #isSafe(work: Work, now: number): void {
    for (const change of work.written) {
      if (change.fate === 'unsure') Object.assign(change, { fate: 'done', answeredAt: now });
    }
    Object.assign(work, { written: [], hasFailed: false });
    if (work !== this.#open) this.#works.delete(work);
  }
}
