import { useEffect, useEffectEvent, useState } from 'react';
import { after } from '@/platform/clock';

/** The last file that was made, with the text that it was made from. */
export type Held<File> = { file: File; text: string } | undefined;

/** Keeps the last file of a format, to show it at once when the user returns to that format. */
export function useHeld<File>() {
  const [held, keep] = useState<Held<File>>();
  return { held, keep };
}

type Options<File> = {
  /** Whether the file is wanted, and can be made. */
  when: boolean;
  /** Identifies the content: a file that was made from another text is outdated. */
  text: string;
  /** What else the file is made from. If one of these changes, the file is made again. */
  inputs: readonly unknown[];
  delay: number;
  make: () => Promise<File>;
  store: { held: Held<File>; keep: (made: Held<File>) => void };
};

/** Makes a file again whenever its content changes. The result of an outdated run is dropped. */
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
