export { useListOrder } from './useListOrder';
