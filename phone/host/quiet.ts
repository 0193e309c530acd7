import { NativeObject } from './expo-base.ts';

/** A native module with the given members. All others exist too, but do nothing. */
export const quiet = (members: object = {}): object =>
  new Proxy(members, {
    get: (known, name) => {
      if (typeof name === 'symbol' || name in known || name === 'then') return Reflect.get(known, name);
      if (/^[A-Z]/.test(name)) return NativeObject;
      return () => (name.endsWith('Async') ? Promise.resolve(null) : undefined);
    },
  });
