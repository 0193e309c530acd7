import { useEffect, useState } from 'react';
import { now } from '@/platform/clock';
import { isSameDay, startOfDay } from '../calendar-days';
import { watchTime } from './useNow';

const today = () => startOfDay(new Date(now()));

/** Today's date, which also changes while the app stays open overnight. */
export function useToday(): Date {
  const [day, setDay] = useState(today);
  useEffect(
    () => watchTime(() => setDay((old) => (old.getTime() === today().getTime() ? old : today()))),
    [],
  );
  return day;
}

/** For a page that opens with today: calls `follow` when another day begins, if `shown` is still the old one. */
export function useFollowingToday(today: Date, shown: Date | null, follow: () => void): void {
  const [known, setKnown] = useState(today);
  if (known === today) return;
  setKnown(today);
  if (isSameDay(shown, known)) follow();
}
