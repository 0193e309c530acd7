import { useEffect, useEffectEvent, useState } from 'react';
import { after } from '@/platform/clock';

type State<File> = {
  /** The last file that was made, with the text that it was made from. */
  held?: { file: File; text: string };
  isMaking: boolean;
  hasFailed: boolean;
};

type Options<File> = {
  /** Whether the file is wanted, and can be made. */
  when: boolean;
  /** Stands for the content: a file counts only as long as its own text is still the same. */
  text: string;
  /** What else goes into the file. */
  inputs: readonly unknown[];
  delay: number;
  make: () => Promise<File>;
};

/** Keeps a file up to date with what it shows. Only the latest run counts, and one that is dropped leaves no trace. */
export function useRendering<File>({ when, text, inputs, delay, make }: Options<File>) {
  const [state, setState] = useState<State<File>>({ isMaking: false, hasFailed: false });
  const change = (changes: Partial<State<File>>) => setState((old) => ({ ...old, ...changes }));

  const run = useEffectEvent(async (isWanted: () => boolean) => {
    change({ isMaking: true, hasFailed: false });
    const madeFrom = text;
    try {
      const file = await make();
      if (isWanted()) change({ isMaking: false, held: { file, text: madeFrom } });
    } catch (error) {
      console.warn('Dışa aktarma dosyası hazırlanamadı:', error);
      if (isWanted()) change({ isMaking: false, hasFailed: true });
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
      change({ isMaking: false });
    };
  }, [when, text, ...inputs]);

  const isCurrent = state.held?.text === text && !state.isMaking;
  return { file: state.held?.file, isMaking: state.isMaking, hasFailed: state.hasFailed, isCurrent };
}
