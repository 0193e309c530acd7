import { after } from '@/platform/clock';
import { transport } from '@/platform/transport';
import { unless } from '../concurrency/unless';
import { readBody } from './body';
import { noteAnswer, noteFailure } from './coming-back';
import { parseAnswer } from './odd-entries';
import { serverUrl } from './server-address';
import { expectSign, isSilent, noteSign, subscribeSilence } from './silence';

export type Answer = {
  status: number;
  ok: boolean;
  text: string;
  retryAfter: string | null;
  /** The ETag. A later read that sends it gets a 304 if nothing is new. */
  name: string | null;
};

export type Sending = {
  method?: string;
  headers?: Record<string, string>;
  body?: string;
  signal?: AbortSignal;
};

/**
 * The connection failed, the time was up, or something other than our server answered. The server may have
 * carried out the request all the same.
 */
export class NoAnswer extends Error {
  override name = 'NoAnswer';
  /** The status of a page that came in place of our server's JSON, probably from a proxy. */
  readonly pageStatus?: number;

  constructor(message: string, { pageStatus, ...options }: ErrorOptions & { pageStatus?: number } = {}) {
    super(message, options);
    if (pageStatus) this.pageStatus = pageStatus;
  }
}

const FAILED = 'Network request failed';
const TIMED_OUT = 'The request timed out.';

export const noConnection = (cause?: unknown): NoAnswer => new NoAnswer(FAILED, { cause });

/**
 * Whether the last try of a queued change got no answer, judged by the error text stored with the change.
 * Without a text, it counts as unanswered.
 */
export const wasUnanswered = (error: string | null): boolean =>
  error === null || error === FAILED || error === TIMED_OUT;

const BASE_LIMIT_MS = 30_000;
/** Where the reception is bad, a photo has to arrive too: given up, it would begin anew each time. */
const SLOWEST_BYTES_PER_MS = 10;

const sendingTime = (body = '') => body.length / SLOWEST_BYTES_PER_MS;

function abortError(): Error {
  const error = new Error('The request was aborted.');
  error.name = 'AbortError';
  return error;
}

/** The outcome of `work`, unless the caller aborts. The work itself goes on. */
export function untilAborted<T>(signal: AbortSignal | undefined, work: Promise<T>): Promise<T> {
  return unless(work, (giveUp) => {
    const stop = () => giveUp(abortError());
    if (signal?.aborted) stop();
    signal?.addEventListener('abort', stop);
    return () => signal?.removeEventListener('abort', stop);
  });
}

/** The outcome of `work`, or `NoAnswer` as soon as the server falls silent. The work itself goes on. */
export const untilSilent = <T>(work: Promise<T>): Promise<T> =>
  unless(work, (giveUp) => subscribeSilence((hasBegun) => hasBegun && giveUp(noConnection())));

/** `isOver` rejects when so much time has passed since the last `restart`. */
function startTimeLimit(limit: number) {
  let stop = () => {};
  let restart = () => {};
  const isOver = new Promise<never>((_, reject) => {
    restart = () => {
      stop();
      stop = after(limit, () => reject(new NoAnswer(TIMED_OUT)));
    };
  });
  restart();
  return { isOver, restart: () => restart(), stop: () => stop() };
}

// Our server always refuses in JSON. A page with one of these statuses comes from a proxy or a hotel's
// sign-in, and must not be taken for an ended session, a lost right, a deleted record or a refused change.
const FINAL_REFUSALS = [400, 401, 403, 404, 409, 412, 422];
const isForeignPage = (answer: Answer): boolean =>
  FINAL_REFUSALS.includes(answer.status) && jsonOf(answer) === undefined;

/**
 * Whether a page came in place of the answer to a change, which may have been carried out all the same.
 * False for a 413: a change that is too large is never carried out.
 */
export const isPage = (answer: Answer): boolean => answer.status !== 413 && jsonOf(answer) === undefined;

/** Whether the server can't answer at the moment, or a gateway says so in its place. */
export const isUnavailable = ({ status }: Answer): boolean => [502, 503, 504].includes(status);

/** Whether our server itself has answered. A quick look: an answer may be large. */
const isOwn = (answer: Answer): boolean => !isUnavailable(answer) && !answer.text.trimStart().startsWith('<');

/**
 * Sends one request to our server and reads its whole answer, a refusal too. The limit counts anew with each
 * piece of the answer: on a slow line, a large one takes longer.
 */
export async function exchange(
  path: string,
  { signal, ...sending }: Sending,
  limit: number = BASE_LIMIT_MS + sendingTime(sending.body),
): Promise<Answer> {
  if (signal?.aborted) throw abortError();
  const isRead = (sending.method ?? 'GET') === 'GET';
  if (isRead && isSilent()) throw noConnection();
  const address = `${sending.method ?? 'GET'} ${path.split('?')[0]}`;
  const connection = new AbortController();
  const time = startTimeLimit(limit);
  const end = expectSign(sendingTime(sending.body));
  const onPiece = () => {
    time.restart();
    noteSign();
  };
  try {
    const received = receive(path, { ...sending, signal: connection.signal }, onPiece);
    const answered = untilAborted(signal, Promise.race([received, time.isOver]));
    const answer = await (isRead ? untilSilent(answered) : answered);
    if (isForeignPage(answer)) throw new NoAnswer(FAILED, { pageStatus: answer.status });
    if (isOwn(answer)) noteAnswer(address);
    else noteFailure(address);
    return answer;
  } catch (error) {
    connection.abort();
    if (error instanceof NoAnswer) noteFailure(address);
    throw error;
  } finally {
    time.stop();
    end();
  }
}

async function receive(path: string, init: RequestInit, onPiece: () => void): Promise<Answer> {
  try {
    // Else the device would keep people's texts in a cache of its own, also after the sign-out.
    const response = await transport.send(serverUrl(path), { ...init, cache: 'no-store' });
    onPiece();
    const text = await readBody(response, onPiece);
    const { status, ok, headers } = response;
    return { status, ok, text, retryAfter: headers.get('Retry-After'), name: headers.get('ETag') };
  } catch (cause) {
    throw new NoAnswer(FAILED, { cause });
  }
}

/** The parsed body, or undefined when it is not JSON. */
export function jsonOf({ text }: Answer): unknown {
  try {
    return parseAnswer(text);
  } catch {
    return undefined;
  }
}
