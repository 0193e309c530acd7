export {
  type AnchoredPopoverContext,
  AnchoredPopoverProvider,
  type PopoverRequest,
  useAnchoredPopover,
} from './AnchoredPopoverProvider';
export type { PopoverPlacement } from './placement';
