export { createListOrder } from './list-order';
export { applyListOrder, moveInListOrder, withListOrder } from './placements';
