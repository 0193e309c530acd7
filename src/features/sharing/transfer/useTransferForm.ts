import { useState } from 'react';
import type { TransferTarget } from './targets';
import { usePlaces } from './usePlaces';

/** The chosen target, the expanded rows and the progress of the move. Kept while another tab is shown. */
export function useTransferForm() {
  const [target, setTarget] = useState<TransferTarget | null>(null);
  const [status, setStatus] = useState<'moving' | 'timeout' | 'failed' | null>(null);
  return { target, setTarget, status, setStatus, places: usePlaces() };
}

export type TransferForm = ReturnType<typeof useTransferForm>;
