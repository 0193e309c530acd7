import { useState } from 'react';
import { createState } from '@/data/state';
import { useStore } from '@/ui/hooks/useStore';

type Action<T> = {
  call: () => Promise<T>;
  /** Runs after a success. No other action starts until it has finished. */
  done: (answer: T) => unknown;
  failed: (error: unknown) => unknown;
};

/** Runs one action at a time; another one that is asked for meanwhile is ignored. */
export function useOneAction() {
  const [running] = useState(() => createState({ key: '' }));
  /** The key of the running action, so that its button can show it. */
  const busy = useStore(running, (state) => state.key);

  /** Returns whether the action was carried out. */
  async function run<T>(key: string, { call, done, failed }: Action<T>): Promise<boolean> {
    if (running.get().key) return false;
    running.set({ key });
    try {
      const answer = await call();
      await done(answer);
      return true;
    } catch (error) {
      await failed(error);
      return false;
    } finally {
      running.set({ key: '' });
    }
  }

  return { busy, run };
}
