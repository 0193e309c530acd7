import { formatDeviceDateTime } from '@/data/device-time';
import { dateOf } from '@/data/times';
import type { ColorPalette } from '@/ui/theme';

type Time = string | null | undefined;

const TWO_DAYS = 172_800_000;

/** An item's dates as text, with a colour that shows how soon it is due; null without dates. */
export function itemDueMeta(
  dueDate: Time,
  done: boolean | undefined,
  locale: string,
  colors: ColorPalette,
  today: Date,
  startDate: Time = null,
): { label: string; color: string } | null {
  const [start, due] = [dateOf(startDate), dateOf(dueDate)];
  const shown = due ?? start;
  if (!shown) return null;
  const text = (date: Date) => formatDeviceDateTime(date, locale || 'tr', { day: 'numeric', month: 'short' });
  const isRange = start && due && start.toDateString() !== due.toDateString();
  return {
    label: isRange ? `${text(start)} – ${text(due)}` : text(shown),
    color: done ? colors.muted : colors[urgency(shown, today)],
  };
}

function urgency(date: Date, today: Date): 'danger' | 'warning' | 'muted' {
  const away = date.getTime() - today.getTime();
  if (away < 0) return 'danger';
  return away < TWO_DAYS ? 'warning' : 'muted';
}
