export { CardPage } from './CardPage';
export type { PageKind } from './page-kind';
export { useCardPage } from './useCardPage';
export { WrittenPage } from './WrittenPage';
export type { WrittenKind } from './written-kind';
