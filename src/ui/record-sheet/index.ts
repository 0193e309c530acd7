export { RecordSheet } from './RecordSheet';
export { SheetButton } from './SheetButton';
