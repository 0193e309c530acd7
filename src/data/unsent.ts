import { currentAppState, watchAppState } from '@/platform/app-state';
import { after } from '@/platform/clock';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { createTurns } from './concurrency/in-turn';
import { perSignIn, type Session } from './session';
import { readStoredValue } from './stored-value';

// Not in a snapshot: those are deleted after a refused access and at sign-out.
const PREFIX = 'vemra:unsent:v1:';
const storeKey = (userId: string) => PREFIX + encodeURIComponent(userId);

// A phone doesn't store every keystroke. There the delay also lets the outbox store a sent text before it is deleted here.
const STORED_AFTER_MS = 400;
const RETRY_MS = 5000;

type Values = Readonly<Record<string, unknown>>;

const readValues = (userId: string) => readStoredValue<Values>(storeKey(userId), {});

/** Earlier versions kept unsent messages under a key of their own. */
async function takeInMessages(userId: string): Promise<void> {
  const key = `vemra:message-drafts:v1:${encodeURIComponent(userId)}`;
  const older = Object.entries(await readStoredValue<Values>(key, {}));
  if (older.length === 0) return;
  const messages = older.map(([place, text]) => [`message:${place}`, text]);
  const values = { ...Object.fromEntries(messages), ...(await readValues(userId)) };
  await keyValueStore.set(storeKey(userId), JSON.stringify(values));
  await keyValueStore.delete(key);
}

/** Unsent texts of one sign-in. Usable at once; texts of earlier runs are added when loaded. */
function createValues(session: Session) {
  /** What the device doesn't have yet; undefined for deleted texts. */
  let changed = new Map<string, unknown>();
  /** What it has, as far as this run knows. */
  let stored: Values | null = null;
  const inTurn = createTurns();
  /** Stops the timer of the next write; null if none is planned. */
  let stopWaiting: (() => void) | null = null;

  async function load(): Promise<void> {
    const userId = await session.userId();
    if (userId) await takeInMessages(userId);
    stored = userId ? await readValues(userId) : {};
  }
  const ready = load()
    .catch((error) => console.error('Taslaklar okunamadı:', error))
    .then((): true => true);

  async function store(): Promise<void> {
    await ready;
    if (!stored) await load();
    const userId = await session.userId();
    if (!userId) return;
    // Another tab of the browser may have stored or sent other texts meanwhile: write only what is new here.
    const others = await readValues(userId);
    const news = changed;
    changed = new Map();
    stored = { ...others, ...Object.fromEntries(news) };
    try {
      const text = JSON.stringify(stored);
      await (text === '{}'
        ? keyValueStore.delete(storeKey(userId))
        : keyValueStore.set(storeKey(userId), text));
    } catch (error) {
      changed = new Map([...news, ...changed]);
      throw error;
    }
  }

  function storeNow(): void {
    if (!stopWaiting) return;
    stopWaiting();
    stopWaiting = null;
    inTurn(store).catch((error) => {
      console.error('Taslak saklanamadı:', error);
      stopWaiting ??= after(RETRY_MS, storeNow);
    });
  }
  // Another tab may have stored or sent texts meanwhile. If the device fails to read, those known here stay.
  const readAgain = () => void inTurn(load).catch(() => {});
  keyValueStore.watchOthers(PREFIX, readAgain);
  // A phone stops the timers of an app that is left, and may end it: there, `set` doesn't wait either.
  watchAppState((state) => (state === 'background' ? storeNow() : readAgain()));

  const get = (place: string) => (changed.has(place) ? changed.get(place) : stored?.[place]);

  return {
    ready,
    get,
    /** Undefined deletes the value. Don't skip an equal one: it can be the same object with new content. */
    set(place: string, value: unknown): void {
      if (value === undefined && get(place) === undefined) return;
      changed.set(place, value);
      stopWaiting ??= after(STORED_AFTER_MS, storeNow);
      if (currentAppState() === 'background' || keyValueStore.isQuick) storeNow();
    },
  };
}

const currentValues = perSignIn(createValues);

/** Loads the texts of earlier runs, so that the first screen finds them. Never fails. */
export const prepareUnsent = (): Promise<true> => currentValues().ready;

export type Unsent<T> = {
  /** Resolves once the texts of earlier runs are loaded. */
  ready: Promise<true>;
  get: (name: string) => T | undefined;
  set: (name: string, value: T) => void;
  delete: (name: string) => void;
};

/**
 * Returns a function that gives access to what the signed-in user has typed and neither sent nor discarded.
 * It survives its screen and a restart, and no other user sees it. The caller names each value, which must be
 * serializable as JSON.
 */
export function createUnsent<T>(kind: string): () => Unsent<T> {
  const placeOf = (name: string) => `${kind}:${name}`;
  return () => {
    const { ready, get, set } = currentValues();
    return {
      ready,
      get: (name) => get(placeOf(name)) as T | undefined,
      set: (name, value) => set(placeOf(name), value),
      delete: (name) => set(placeOf(name), undefined),
    };
  };
}
