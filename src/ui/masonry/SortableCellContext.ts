import { createContext, useContext } from 'react';

/** What a card learns from the grid cell that it stands in. */
export type SortableCell = {
  /** True during a drag and just after it: presses are then ignored. */
  pressBlocked: () => boolean;
  /** The card is as high as its content. */
  masonry: true;
  /** The grid reports long presses itself. */
  managesHold: boolean;
  /** Draws the cell above the others, for as long as the card's menu is open. */
  raise: (open: boolean) => void;
};

export const SortableCellContext = createContext<SortableCell | null>(null);

/** Null outside the grid. */
export const useSortableCell = (): SortableCell | null => useContext(SortableCellContext);
