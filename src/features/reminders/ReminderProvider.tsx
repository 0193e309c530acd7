import { createContext, type ReactNode, useContext, useState } from 'react';
import type { Reminder, ReminderSource } from '@/data/api';

export type ReminderRequest = {
  /** "create" unless it says otherwise. */
  mode?: 'create' | 'edit';
  workspaceId?: string;
  source?: ReminderSource & { title?: string };
  reminder?: Reminder;
  onSaved?: (reminder: Reminder) => void;
};

export type ReminderContextValue = {
  openReminder: (request?: ReminderRequest) => void;
  closeReminder: () => void;
};

const ReminderContext = createContext<ReminderContextValue | null>(null);

/** Gives every screen the one reminder form. */
export function ReminderProvider({ children }: { children: ReactNode }) {
  const [, setRequest] = useState<ReminderRequest | null>(null);
  // Made once: screens may hold it for good.
  const [context] = useState(() => ({
    openReminder: (request: ReminderRequest = {}) => setRequest({ mode: 'create', ...request }),
    closeReminder: () => setRequest(null),
  }));
  return <ReminderContext value={context}>{children}</ReminderContext>;
}

export function useReminder(): ReminderContextValue {
  const context = useContext(ReminderContext);
  if (!context) throw new Error('useReminder, ReminderProvider içinde kullanılmalıdır.');
  return context;
}
