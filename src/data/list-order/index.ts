export { createListOrder, type ListOrder } from './list-order';
export { applyListOrder, moveInListOrder, withListOrder } from './placements';
