import type { Trouble } from '../world/connection.ts';

export type Kind = 'project' | 'task' | 'note' | 'checklist';

/** What somebody does to a record. */
export type Act =
  | 'create'
  | 'edit'
  | 'edit more'
  | 'set status'
  | 'set date'
  | 'move'
  | 'tick'
  | 'reorder'
  | 'archive'
  | 'unarchive'
  | 'trash'
  | 'restore'
  | 'delete';

/** What happens to a phone. */
export type Event =
  | 'refresh'
  | 'go offline'
  | 'go online'
  | 'kill'
  | 'slow down'
  | 'speed up'
  | 'sign out'
  | 'sign in'
  | 'end sessions'
  | 'settle';

/** One moment of a history. A record is named by the step that made it, or by its name if it was there. */
export type Step = {
  number: number;
  /** Milliseconds since the step before. */
  wait: number;
  phone: number;
} & (
  | { act: Act; kind: Kind; record: string; place?: string; choice: number }
  | { event: Event; choice: number }
  | { trouble: Trouble }
);

export type History = {
  seed: number;
  /** Who uses each phone at first. */
  people: string[];
  steps: Step[];
};

export function describe(step: Step): string {
  const head = `${String(step.number).padStart(4)}  +${step.wait} ms  phone ${step.phone}: `;
  if ('trouble' in step) return `${head}next request ${step.trouble}`;
  if ('event' in step) return `${head}${step.event} (${step.choice})`;
  const place = step.place ? ` in ${step.place}` : '';
  return `${head}${step.act} ${step.kind} ${step.record}${place} (${step.choice})`;
}
