import { useState } from 'react';
import type { TransferTarget } from './targets';
import { usePlaces } from './usePlaces';

/** What is chosen and opened among the places, and how the move goes. It outlives a look at another tab. */
export function useTransferForm() {
  const [target, setTarget] = useState<TransferTarget | null>(null);
  const [status, setStatus] = useState<'moving' | 'timeout' | 'failed' | null>(null);
  return { target, setTarget, status, setStatus, places: usePlaces() };
}

export type TransferForm = ReturnType<typeof useTransferForm>;
