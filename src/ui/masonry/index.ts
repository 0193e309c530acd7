export {
  SortableCardList,
  type SortableCardListHandle,
  type SortableCardListProps,
} from './SortableCardList';
export { type SortableCell, SortableCellContext, useSortableCell } from './SortableCellContext';
