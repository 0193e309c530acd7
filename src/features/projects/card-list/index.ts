export type { Departures } from './departures';
export { HeaderButton } from './HeaderButton';
export { ListHeader } from './ListHeader';
export type { ListSource } from './list-data';
export { sendBulk } from './send-bulk';
export { useListData } from './useListData';
