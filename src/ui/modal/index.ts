export { CoverWindow } from './CoverWindow';
export { Modal } from './Modal';
export { SheetWindow, sheetShape } from './SheetWindow';
