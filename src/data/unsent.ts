import { after } from '@/platform/clock';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { createTurns } from './concurrency/in-turn';
import { currentSession, type Session } from './session';

// Never in a snapshot: what was refused or signed out of takes those with it.
const storeKey = (userId: string) => `vemra:unsent:v1:${encodeURIComponent(userId)}`;

// Not each letter by itself. A message that was sent lies in the outbox by then.
const STORED_AFTER_MS = 400;

async function readValues(userId: string): Promise<object> {
  const stored: unknown = JSON.parse((await keyValueStore.get(storeKey(userId))) ?? '{}');
  return stored && typeof stored === 'object' ? stored : {};
}

/** Of one sign-in. It is there at once; what an earlier run has left joins it when it has been read. */
function createValues(session: Session) {
  const values = new Map<string, unknown>();
  const inTurn = createTurns();
  let userId = '';
  let isStoring = false;

  async function load(): Promise<true> {
    try {
      const reader = await session.userId();
      const stored = reader ? await readValues(reader) : {};
      for (const [place, value] of Object.entries(stored)) if (!values.has(place)) values.set(place, value);
      userId = reader;
    } catch (error) {
      console.error('Taslaklar okunamadı:', error);
    }
    return true;
  }
  const ready = load();

  async function store(): Promise<void> {
    isStoring = false;
    await ready;
    if (!userId) return;
    const text = JSON.stringify(Object.fromEntries(values));
    await (text === '{}'
      ? keyValueStore.delete(storeKey(userId))
      : keyValueStore.set(storeKey(userId), text));
  }

  return {
    ready,
    get: (place: string) => values.get(place),
    /** Also takes a value whose inside has changed. Undefined forgets it. */
    set(place: string, value: unknown): void {
      if (value === undefined && values.get(place) === undefined) return;
      values.set(place, value);
      if (isStoring) return;
      isStoring = true;
      after(STORED_AFTER_MS, () => {
        inTurn(store).catch((error) => console.error('Taslak saklanamadı:', error));
      });
    },
  };
}

const valuesOf = new WeakMap<object, ReturnType<typeof createValues>>();

function currentValues() {
  const session = currentSession();
  const values = valuesOf.get(session.signIn) ?? createValues(session);
  valuesOf.set(session.signIn, values);
  return values;
}

/** Begins to read what was left, so that the first screen finds it. */
export const prepareUnsent = (): void => void currentValues();

export type Unsent<T> = {
  /** To be waited for by whoever may come before what an earlier run has left. */
  ready: Promise<true>;
  get: (name: string) => T | undefined;
  set: (name: string, value: T) => void;
  delete: (name: string) => void;
};

/**
 * What the signed-in user has typed somewhere and neither sent nor given up, by name. It outlives its screen
 * and the app, and nobody else finds it. The values must be such as JSON can hold.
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
