import type { RequestOptions } from './options';
import { allTurnsSettled } from './record-turns';
import { request } from './request';

const chains = new Map<string, Promise<unknown>>();

/** Sends once the write made before under the same key has settled, whatever became of it. */
export function chainResourceWrite(key: string, path: string, options: RequestOptions): Promise<unknown> {
  const send = () => request(path, options);
  const write = (chains.get(key) ?? Promise.resolve()).then(send, send);
  const forget = () => {
    if (chains.get(key) === write) chains.delete(key);
  };
  chains.set(key, write);
  write.then(forget, forget);
  return write;
}

/** Settles once no change is on its way or held back, those made while it waits included. */
export async function waitForPendingMutations(): Promise<void> {
  while (chains.size > 0) await Promise.allSettled(chains.values());
  await allTurnsSettled();
}
