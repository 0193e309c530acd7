import { createContext, useContext } from 'react';

type SheetState = { busy: boolean; close: () => void };

export const SheetContext = createContext<SheetState | null>(null);

/** For the parts of a sheet: whether it is busy, and how to close it. */
export function useSheet(): SheetState {
  const sheet = useContext(SheetContext);
  if (!sheet) throw new Error('Only a sheet has such a part.');
  return sheet;
}
