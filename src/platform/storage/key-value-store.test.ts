import { expect, test, vi } from 'vitest';
import { COPIES } from './copies';
import { keyValueStore } from './key-value-store.web';

test('in a full browser, copies from the server make way for what is typed', async () => {
  const roomy = {
    setItem(this: Record<string, string>, key: string, value: string) {
      const rest = Object.entries(this).filter(([name]) => name !== key);
      if (rest.join('').length + value.length > 200) throw new Error('QuotaExceededError');
      this[key] = value;
    },
    removeItem(this: Record<string, string>, key: string) {
      delete this[key];
    },
  };
  vi.stubGlobal('localStorage', Object.create(roomy));
  await keyValueStore.set('draft', 'typed before');
  for (const start of Object.values(COPIES)) await keyValueStore.set(`${start}v1:ada`, 'copy '.repeat(10));
  await keyValueStore.set('message', 'typed '.repeat(15));
  expect(await keyValueStore.keys()).toEqual(['draft', 'message']);
  await expect(keyValueStore.set('long', 'typed '.repeat(50))).rejects.toThrow('QuotaExceededError');
});
