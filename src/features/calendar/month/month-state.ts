import { addMonths, isSameMonth, startOfMonth } from '@/ui/calendar-days';

export type MonthState = {
  /** The first day of the month on show. */
  month: Date;
  selected: Date;
  /** Which way the months last moved. */
  direction: 1 | -1;
};

export const openingMonth = (today: Date): MonthState => ({
  month: startOfMonth(today),
  selected: today,
  direction: 1,
});

/** Shows the month of a day and selects the day. */
export const goToDay = ({ month }: MonthState, selected: Date): MonthState => ({
  month: startOfMonth(selected),
  selected,
  direction: selected < month && !isSameMonth(selected, month) ? -1 : 1,
});

export const changeMonth = (state: MonthState, step: 1 | -1): MonthState =>
  goToDay(state, addMonths(state.month, step));
