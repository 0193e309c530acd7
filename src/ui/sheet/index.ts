export { Sheet } from './Sheet';
export { SheetHeader } from './SheetHeader';
export { usePutAside } from './usePutAside';
