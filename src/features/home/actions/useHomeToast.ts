import { useState } from 'react';
import { now } from '@/platform/clock';

/** Home has a toast of its own, above its menu button. */
export type HomeToast = { key: number; text: string; undo?: () => unknown };

export type ShowToast = (text: string, undo?: () => unknown) => void;

export function useHomeToast() {
  const [toast, setToast] = useState<HomeToast | null>(null);
  const showToast: ShowToast = (text, undo) => setToast({ key: now(), text, undo });
  return { toast, showToast, closeToast: () => setToast(null) };
}
