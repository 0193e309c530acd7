import { after, now } from '@/platform/clock';
import { transport } from '@/platform/transport';
import { serverUrl } from './server-address';

/** Needs no sign-in. Only the head of the answer is asked for. */
const PATH = '/api/legal/documents';
/** Longer than a phone waits until it opens another connection, see `plugins/lost-connections.cjs`. */
const LIMIT_MS = 30_000;
const LEAST_PATIENCE_MS = 2500;

/**
 * How long the longest time that the server took to answer counts, after the last answer that took at least half
 * as long. If it counted for a shorter time, a slow server would be given up again and again. After an
 * interruption it is unclear whether the server is slow or was out of reach. Such a time counts until everything
 * has been read again, which shows it.
 */
const COUNTS_MS = { usual: 600_000, interrupted: 120_000 };
type Kind = keyof typeof COUNTS_MS;

const NONE = { took: 0, until: 0 };
let longest = { usual: NONE, interrupted: NONE };
let interruptions = 0;

const longestOf = (kind: Kind): number => (longest[kind].until > now() ? longest[kind].took : 0);

/** How long the server may take to answer the question. */
export const patience = (): number =>
  Math.max(LEAST_PATIENCE_MS, 2 * longestOf('usual'), 2 * longestOf('interrupted'));

/** Asks the server whether it is there. Whatever it answers will do, a refusal too. */
export function askServer(onAnswer: () => void): void {
  const asked = now();
  const before = interruptions;
  const connection = new AbortController();
  const stopLimit = after(LIMIT_MS, () => connection.abort());
  const take = () => {
    onAnswer();
    noteTime(Math.min(now() - asked, LIMIT_MS), interruptions === before ? 'usual' : 'interrupted');
  };
  transport
    .send(serverUrl(PATH), { method: 'HEAD', cache: 'no-store', signal: connection.signal })
    .then(take, () => {})
    .finally(stopLimit);
}

function noteTime(took: number, kind: Kind): void {
  const known = longestOf(kind);
  if (2 * took >= known) longest[kind] = { took: Math.max(took, known), until: now() + COUNTS_MS[kind] };
}

/** Call when answers may be late though the server is quick: after a silence, or while the app isn't in front. */
export function noteInterruption(): void {
  interruptions += 1;
}

/** Call after a change of network: the server may answer faster there. */
export function forgetTimes(): void {
  longest = { usual: NONE, interrupted: NONE };
  noteInterruption();
}
