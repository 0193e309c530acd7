import { useEffect, useState } from 'react';
import { now } from '@/platform/clock';

const SECOND = 1000;

/** Whole seconds down to 0. It goes by the clock, since a phone stops the timers of a hidden app. */
export function useCountdown(): [secondsLeft: number, start: (seconds: number) => void] {
  const [end, setEnd] = useState(0);
  const [secondsLeft, setSecondsLeft] = useState(0);
  const isCounting = secondsLeft > 0;

  useEffect(() => {
    if (!isCounting) return;
    const timer = setInterval(() => setSecondsLeft(Math.max(0, Math.round((end - now()) / SECOND))), SECOND);
    return () => clearInterval(timer);
  }, [isCounting, end]);

  const start = (seconds: number) => {
    const whole = Math.ceil(seconds);
    setEnd(now() + whole * SECOND);
    setSecondsLeft(whole);
  };
  return [secondsLeft, start];
}

/** 65 gives "1:05". */
export const minutesAndSeconds = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`;
