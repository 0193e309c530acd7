import { useEffect, useState } from 'react';
import { watchAppState } from '@/platform/app-state';
import { after, now } from '@/platform/clock';
import { dayAfter, dayKey, startOfDay } from '../calendar-days';

const today = () => startOfDay(new Date(now()));

/** Today's date, which also changes while the app stays open overnight. */
export function useToday(): Date {
  const [day, setDay] = useState(today);
  useEffect(() => {
    const look = () => setDay((old) => (dayKey(old) === dayKey(today()) ? old : today()));
    // A second late: a timer that fires early would still find the old day.
    const stopTimer = after(dayAfter(day).getTime() - now() + 1000, look);
    const stopWatching = watchAppState(look);
    return () => {
      stopTimer();
      stopWatching();
    };
  }, [day]);
  return day;
}
