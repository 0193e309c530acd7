import { secondsIn } from '../../env.ts';
import type { Occurrence } from '../../store/types.ts';

export type OccurrenceState = 'pending' | 'completed' | 'missed';

/** An occurrence that isn't completed stays open for so long, unless the next one is due before that. */
const openFor = 7 * secondsIn.day * 1000;

/** The states of one reminder's occurrences, for one person or for all recipients together. */
export class ReminderState {
  readonly #rows: Occurrence[];
  readonly #now: number;
  readonly #userId: string;

  constructor(occurrences: Occurrence[], userId: string, now: number) {
    this.#rows = occurrences;
    this.#userId = userId;
    this.#now = now;
  }

  shared(row: Occurrence): OccurrenceState {
    const parts = Object.values(row.recipients);
    if (parts.length > 0 && parts.every((part) => part.completedAt)) return 'completed';
    return this.#isMissed(row) ? 'missed' : 'pending';
  }

  /** The person's own state, or the shared one if they are no recipient. */
  state(row: Occurrence): OccurrenceState {
    const part = row.recipients[this.#userId];
    if (!part) return this.shared(row);
    if (part.completedAt) return 'completed';
    return this.#isMissed(row) ? 'missed' : 'pending';
  }

  /** The latest open occurrence that is due, else the next open one, else the last of all. */
  current(): Occurrence | undefined {
    const open = this.#rows.filter((row) => this.state(row) === 'pending');
    return open.findLast((row) => Date.parse(row.at) <= this.#now) ?? open[0] ?? this.#rows.at(-1);
  }

  isOverdue(row: Occurrence): boolean {
    // An early alert may have been put off to a time before the occurrence.
    const snoozedUntil = Date.parse(row.recipients[this.#userId]?.snoozedUntil ?? row.at);
    return this.state(row) === 'pending' && Math.max(snoozedUntil, Date.parse(row.at)) < this.#now;
  }

  hasOpen(): boolean {
    return this.#rows.some((row) => this.shared(row) === 'pending');
  }

  nextAt(): string | null {
    return this.#rows.find((row) => Date.parse(row.at) > this.#now)?.at ?? null;
  }

  #isMissed(row: Occurrence): boolean {
    const next = this.#rows[this.#rows.indexOf(row) + 1];
    return next ? Date.parse(next.at) <= this.#now : Date.parse(row.at) + openFor < this.#now;
  }
}
