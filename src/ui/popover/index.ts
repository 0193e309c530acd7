export {
  type AnchoredPopoverContext,
  AnchoredPopoverProvider,
  useAnchoredPopover,
} from './AnchoredPopoverProvider';
export type { PopoverPlacement } from './placement';
