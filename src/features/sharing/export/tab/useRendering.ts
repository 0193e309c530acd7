import { useEffect, useEffectEvent, useState } from 'react';
import { after } from '@/platform/clock';

/** The last file that was made, with the text that it was made from. */
export type Held<File> = { file: File; text: string } | undefined;

/** What was made so far: it is shown again, until there is a newer one, when its format is. */
export function useHeld<File>() {
  const [held, keep] = useState<Held<File>>();
  return { held, keep };
}

type Options<File> = {
  /** Whether the file is wanted, and can be made. */
  when: boolean;
  /** Stands for the content: a file counts only as long as its own text is still the same. */
  text: string;
  /** What else goes into the file. */
  inputs: readonly unknown[];
  delay: number;
  make: () => Promise<File>;
  store: { held: Held<File>; keep: (made: Held<File>) => void };
};

/** Keeps a file up to date with what it shows. Only the latest run counts, and one that is dropped leaves no trace. */
export function useRendering<File>({ when, text, inputs, delay, make, store }: Options<File>) {
  const [state, setState] = useState({ isMaking: false, hasFailed: false });

  const run = useEffectEvent(async (isWanted: () => boolean) => {
    setState({ isMaking: true, hasFailed: false });
    const madeFrom = text;
    try {
      const file = await make();
      if (!isWanted()) return;
      store.keep({ file, text: madeFrom });
      setState({ isMaking: false, hasFailed: false });
    } catch (error) {
      console.warn('Dışa aktarma dosyası hazırlanamadı:', error);
      if (isWanted()) setState({ isMaking: false, hasFailed: true });
    }
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what the file is made from.
  useEffect(() => {
    if (!when) return;
    let isWanted = true;
    const stopWaiting = after(delay, () => void run(() => isWanted));
    return () => {
      isWanted = false;
      stopWaiting();
      setState((old) => ({ ...old, isMaking: false }));
    };
  }, [when, text, ...inputs]);

  const isCurrent = store.held?.text === text && !state.isMaking;
  return { ...state, file: store.held?.file, isCurrent };
}
