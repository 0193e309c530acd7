export { RecordSheet } from './RecordSheet';
export { SheetButton } from './SheetButton';
export { SheetLink } from './SheetLink';
export { TintedButton } from './TintedButton';
