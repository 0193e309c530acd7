import { useEffect, useState } from 'react';
import { watchAppState } from '@/platform/app-state';
import { after, now } from '@/platform/clock';
import { dayAfter, dayKey, startOfDay } from '../calendar-days';

const today = () => startOfDay(new Date(now()));

/** The day that it is, also after a night with the app open. */
export function useToday(): Date {
  const [day, setDay] = useState(today);
  useEffect(() => {
    const look = () => setDay((old) => (dayKey(old) === dayKey(today()) ? old : today()));
    // A little late: a timer that comes early would find the old day.
    const stopTimer = after(dayAfter(day).getTime() - now() + 1000, look);
    const stopWatching = watchAppState(look);
    return () => {
      stopTimer();
      stopWatching();
    };
  }, [day]);
  return day;
}
