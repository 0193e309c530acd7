export { Sheet } from './Sheet';
export { SheetHeader } from './SheetHeader';
