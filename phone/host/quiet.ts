import { NativeObject } from './expo-base.ts';

type Members = Record<string, unknown>;

/** A native module that does what is given and keeps still about the rest. */
export const quiet = (members: Members = {}): Members =>
  new Proxy(members, {
    get: (known, name) => {
      if (name in known || typeof name === 'symbol' || name === 'then') return known[name as string];
      if (/^[A-Z]/.test(name)) return NativeObject;
      return () => (name.endsWith('Async') ? Promise.resolve(null) : undefined);
    },
  });
