import { useEffect, useState } from 'react';
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';

const LISTENING_MS = 2200;
const THINKING_MS = 900;

export type AssistantPhase = 'idle' | 'listening' | 'thinking' | 'answered';

/** One scripted exchange. Nothing is recorded: what is "heard" is always the first example. */
export function useDemo() {
  const { t } = useTranslation();
  const [phase, setPhase] = useState<AssistantPhase>('idle');
  const [heard, setHeard] = useState('');
  const [hopKey, setHopKey] = useState(0);
  // Only one step waits at a time: a new request cancels the step of an earlier one.
  const [pending] = useState({ cancel: () => {} });
  useEffect(() => () => pending.cancel(), [pending]);

  const wait = (ms: number, next: () => void) => {
    pending.cancel();
    pending.cancel = after(ms, next);
  };

  function ask(request: string) {
    setHeard(request);
    setPhase('thinking');
    wait(THINKING_MS, () => {
      setPhase('answered');
      setHopKey((key) => key + 1);
    });
  }

  function rest() {
    pending.cancel();
    setPhase('idle');
    setHeard('');
  }

  return {
    phase,
    heard,
    hopKey,
    ask,
    rest,
    toggleListening() {
      if (phase === 'listening') return rest();
      setHeard('');
      setPhase('listening');
      wait(LISTENING_MS, () => ask(t('home.kelpo.examples.task')));
    },
  };
}
