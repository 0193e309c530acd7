import { after, now } from '@/platform/clock';
import { transport } from '@/platform/transport';
import { serverUrl } from './server-address';

/** Needs no sign-in. Only the head of the answer is asked for. */
const PATH = '/api/legal/documents';
const LIMIT_MS = 30_000;
const LEAST_PATIENCE_MS = 2500;
/** How long a late answer counts, unless others take as long. */
const TRIAL_MS = 120_000;

/**
 * The longest times that the server took to answer. On the same network, `usual` never shrinks: a slow server
 * would be given up again and again. After an interruption it is unclear whether the server is slow or was out
 * of reach. Such a time counts until everything has been read again, which shows it.
 */
let longest = { usual: 0, interrupted: 0 };
let interruptions = 0;
let stopTrial = () => {};

/** How long the server may take to answer the question. */
export const patience = (): number => Math.max(LEAST_PATIENCE_MS, 2 * longest.usual, 2 * longest.interrupted);

/** Asks the server whether it is there. Whatever it answers will do, a refusal too. */
export function askServer(onAnswer: () => void): void {
  const asked = now();
  const before = interruptions;
  const connection = new AbortController();
  const stopLimit = after(LIMIT_MS, () => connection.abort());
  const take = () => {
    onAnswer();
    noteTime(Math.min(now() - asked, LIMIT_MS), interruptions !== before);
  };
  transport
    .send(serverUrl(PATH), { method: 'HEAD', cache: 'no-store', signal: connection.signal })
    .then(take, () => {})
    .finally(stopLimit);
}

function noteTime(took: number, wasInterrupted: boolean): void {
  const kind = wasInterrupted ? 'interrupted' : 'usual';
  longest[kind] = Math.max(longest[kind], took);
  if (!wasInterrupted) return;
  stopTrial();
  stopTrial = after(TRIAL_MS, () => {
    longest.interrupted = 0;
  });
}

/** Call when answers may be late though the server is quick: after a silence, or while the app isn't in front. */
export function noteInterruption(): void {
  interruptions += 1;
}

/** Call after a change of network: the server may answer faster there. */
export function forgetTimes(): void {
  longest = { usual: 0, interrupted: 0 };
  noteInterruption();
}
