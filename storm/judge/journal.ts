import type { ConflictResolution } from '../../src/data/sync/index.ts';
import type { Act, Kind } from '../history/step.ts';

type Fields = Record<string, unknown>;

/** A change that a person made, and what their phone told them about it. */
export type Change = {
  step: number;
  phone: number;
  userId: string;
  act: Act;
  kind: Kind;
  record: string;
  /** The fields that it set. If there are none, the judge only checks that the request reached the server. */
  fields: Fields;
  /** Fields that it sent along unchanged. */
  repeated: Fields;
  /** The record as its editor showed it. */
  seen: Fields;
  /** Set for what was done on the screen of a note or checklist. */
  writing?: {
    /** The new text, unique for each change; "" if none was written. */
    word: string;
    /** The text of the place that was changed: before, as the person saw it, and after. */
    before: string;
    after: string;
  };
  madeAt: number;
  /** When the phone reported success; 0 before that. */
  answeredAt: number;
  /** `unsure` while nobody knows the outcome, as after a kill or without an answer. */
  fate: 'unsure' | 'done' | 'refused';
  error?: string;
};

type Made = Omit<Change, 'answeredAt' | 'fate' | 'repeated' | 'seen'> &
  Partial<Pick<Change, 'repeated' | 'seen'>>;

/** How a person resolved the conflict over a refused change. */
export type Decision = {
  step: number;
  phone: number;
  userId: string;
  record: string;
  resolution: ConflictResolution;
  /** The refused change. `foundNoRoom`: a new record couldn't be created in its project or task. */
  refused: { step: number; isCreation: boolean; fields: Fields; foundNoRoom: boolean };
  /** The record as it was when the refused change was made, or last sent. */
  base: Fields | null;
  /** The server's version that the person saw, or that was merged. */
  server: Fields | null;
  /** The server's version that the person saw. */
  shown: Fields | null;
};

export type Problem = { kind: string; text: string };

/** All that the people did in a history, and the problems found in it. */
export class Journal {
  readonly changes: Change[] = [];
  readonly decisions: Decision[] = [];
  readonly problems: Problem[] = [];
  /** Whether somebody may have lost access to the company's records, at least for a while. */
  wasShutOut = false;

  readonly #tell: (text: string) => void;

  constructor(tell: (text: string) => void = () => {}) {
    this.#tell = tell;
  }

  /** Notes a change that somebody is making now. */
  add(made: Made): Change {
    const change: Change = { repeated: {}, seen: {}, ...made, answeredAt: 0, fate: 'unsure' };
    this.changes.push(change);
    return change;
  }

  report = (kind: string, text: string): void => {
    this.#tell(`${kind}: ${text}`);
    if (this.problems.length < 20) this.problems.push({ kind, text });
  };
}
