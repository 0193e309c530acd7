export {
  SortableCardList,
  type SortableCardListHandle,
  type SortableCardListProps,
} from './SortableCardList';
export { SortableCellContext, useSortableCell } from './SortableCellContext';
