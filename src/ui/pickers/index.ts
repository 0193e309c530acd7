export { languageCode } from './calendar-names';
export { DatePickerModal } from './DatePickerModal';
export { calendarTheme } from './MonthView';
export { dateText, firstOfMonth } from './month-rules';
export { PickerSheet } from './PickerSheet';
export { createStyles as createPickerStyles } from './picker-styles';
export { TimePickerModal } from './TimePickerModal';
