import { NativeObject } from './expo-base.ts';

/** A native module that does what is given and keeps still about the rest. */
export const quiet = (members: object = {}): object =>
  new Proxy(members, {
    get: (known, name) => {
      if (typeof name === 'symbol' || name in known || name === 'then') return Reflect.get(known, name);
      if (/^[A-Z]/.test(name)) return NativeObject;
      return () => (name.endsWith('Async') ? Promise.resolve(null) : undefined);
    },
  });
