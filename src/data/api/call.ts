import { chainResourceWrite, type RequestOptions, request, type Saving } from '../http';

export type { Saving };

/** The fields of a request, or of an answer of which not all fields are known. */
export type Fields = Record<string, unknown>;
export type Ok = { ok: boolean };

// Options shared by the calls in this folder.
export const UNMERGED = { dedupe: false } as const;
export const ONLINE_ONLY = { queueWhenOffline: false } as const;
export const QUIET = { suppressErrorLog: true } as const;
export const KEEP_CACHE = { purgeCacheOnAccessError: false } as const;

/** `optional` is for callers that can do without the answer: a 403 then doesn't delete the stored copy. */
export type LookUp = { optional?: boolean };
export const lookUp = ({ optional = false }: LookUp = {}): RequestOptions => (optional ? KEEP_CACHE : {});

function encodeSegment(value: unknown): string {
  const text = encodeURIComponent(String(value ?? ''));
  // Dots alone would climb out of the path, encoded or not. No record has such an id.
  return text === '.' || text === '..' ? '_' : text;
}

/** A path with every id percent-encoded, so that none can lead elsewhere. */
export const path = (texts: TemplateStringsArray, ...ids: unknown[]): string =>
  texts.reduce((whole, text, i) => whole + encodeSegment(ids[i - 1]) + text);

export type Verb = 'POST' | 'PUT' | 'PATCH' | 'DELETE';

const write = (method: Verb, body: object | undefined, options: RequestOptions): RequestOptions => ({
  method,
  ...(body ? { body: JSON.stringify(body) } : {}),
  ...options,
});

export const get = <T>(address: string, options: RequestOptions = {}): Promise<T> =>
  request(address, options) as Promise<T>;

export const send = <T>(
  method: Verb,
  address: string,
  body?: object,
  options: RequestOptions = {},
): Promise<T> => request(address, write(method, body, options)) as Promise<T>;

/** Sends after the earlier writes with the same key, whether they succeeded or not. */
export const sendInTurn = <T>(
  key: string,
  method: Verb,
  address: string,
  body: object,
  options: RequestOptions = {},
): Promise<T> => chainResourceWrite(key, address, write(method, body, options)) as Promise<T>;

export const turnOf = (kind: string, id: unknown): string => `${kind}:${id || 'new'}`;

/** The record in an answer, whether the answer wraps it in `data` or not. */
export const dataOrBody = <T>(answer: unknown): T => ((answer as { data?: T } | null)?.data || answer) as T;

export const dataOr =
  <T>(fallback: T) =>
  (answer: unknown): T =>
    (answer as { data?: T } | null)?.data || fallback;

export const itemsOf = <T>(answer: unknown): T[] => (answer as { items?: T[] } | null)?.items || [];
