import type { ConflictResolution } from '../../src/data/sync/index.ts';
import type { Act, Kind } from '../history/step.ts';

type Fields = Record<string, unknown>;

export type ItemChange = { added?: string; gone?: string };

/** What a person did, and what their phone told them about it. */
export type Change = {
  step: number;
  phone: number;
  userId: string;
  act: Act;
  kind: Kind;
  record: string;
  /** What it wrote. Without fields, the request itself has to reach the server. */
  fields: Fields;
  /** What it sent along without having changed it. */
  repeated: Fields;
  /** The record as its editor showed it. */
  seen: Fields;
  /** What became of one item of a checklist: a new text, an old one that went, or both. */
  item?: ItemChange;
  madeAt: number;
  /** When the phone told what became of it. */
  answeredAt: number;
  /** `unsure` when nobody can know: the app was killed, or it told of a missing answer. */
  fate: 'unsure' | 'done' | 'refused';
  error?: string;
};

/** How a person settled a change that the server had refused. */
export type Decision = {
  step: number;
  phone: number;
  userId: string;
  record: string;
  resolution: ConflictResolution;
  /** What was refused. */
  refused: { step: number; isCreation: boolean; fields: Fields; foundNoRoom: boolean };
  /** The record as it was when the refused change was made, or last sent. */
  base: Fields | null;
  /** The version that the person chose against, or had joined. */
  server: Fields | null;
};

export type Problem = { kind: string; text: string };

export class Journal {
  readonly changes: Change[] = [];
  readonly decisions: Decision[] = [];
  readonly problems: Problem[] = [];
  /** Somebody has lost sight of the company's records, for a while at least. */
  wasShutOut = false;

  readonly #tell: (text: string) => void;

  constructor(tell: (text: string) => void = () => {}) {
    this.#tell = tell;
  }

  report = (kind: string, text: string): void => {
    this.#tell(`${kind}: ${text}`);
    if (this.problems.length < 20) this.problems.push({ kind, text });
  };
}
