export { TaskDateRangeModal } from './TaskDateRangeModal';
