export { DatePickerModal } from './DatePickerModal';
export { MonthCalendar } from './MonthCalendar';
export { dateText, firstOfMonth } from './month-rules';
export { PickerSheet } from './PickerSheet';
export { createStyles as createPickerStyles } from './picker-styles';
export { createSidewaysDrag } from './sideways-drag';
export { TimePickerModal } from './TimePickerModal';
