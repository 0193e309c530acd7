export { RecordSheet } from './RecordSheet';
export { SheetLink } from './SheetLink';
export { TintedButton } from './TintedButton';
