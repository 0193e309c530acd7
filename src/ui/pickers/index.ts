export { languageCode } from './calendar-names';
export { DatePickerModal } from './DatePickerModal';
export { calendarTheme } from './MonthView';
export { dateText } from './month-rules';
export { TimePickerModal } from './TimePickerModal';
