import { createContext, type ReactNode, useContext, useState } from 'react';
import type { Reminder, ReminderSource } from '@/data/api';
import { referenceId } from '@/data/identity';
import { useWorkspace } from '@/ui/workspace';
import { ReminderDueObserver } from './due/ReminderDueObserver';
import { ReminderModal } from './form/ReminderModal';

export type ReminderRequest = {
  /** "create" by default. */
  mode?: 'create' | 'edit';
  workspaceId?: string;
  source?: ReminderSource & { title?: string };
  /** The reminder to edit, or the first values of a new one. */
  reminder?: Partial<Reminder>;
  onSaved?: (reminder: Reminder) => void;
};

export type ReminderContextValue = {
  openReminder: (request?: ReminderRequest) => void;
  closeReminder: () => void;
};

const ReminderContext = createContext<ReminderContextValue | null>(null);

type Opening = { id: number; request: ReminderRequest };

/** Gives every screen the one reminder form, and shows what has come due. */
export function ReminderProvider({ children }: { children: ReactNode }) {
  const [opening, setOpening] = useState<Opening | null>(null);
  // Created once, so that screens can keep it.
  const [context] = useState(() => {
    let lastId = 0;
    return {
      openReminder: (request: ReminderRequest = {}) => {
        lastId += 1;
        setOpening({ id: lastId, request: { mode: 'create', ...request } });
      },
      closeReminder: () => setOpening(null),
    };
  });
  return (
    <ReminderContext value={context}>
      {children}
      {opening && (
        <RequestedForm
          key={opening.id}
          request={opening.request}
          // A save that ends late must not close a form that was opened meanwhile.
          onClose={() => setOpening((current) => (current?.id === opening.id ? null : current))}
        />
      )}
      <ReminderDueObserver />
    </ReminderContext>
  );
}

function RequestedForm({ request, onClose }: { request: ReminderRequest; onClose: () => void }) {
  const { workspaces, activeWorkspace } = useWorkspace();
  const personal = workspaces.find(({ type }) => type === 'personal');
  const ofReminder = referenceId(request.reminder?.workspaceId);
  const byDefault = activeWorkspace ?? personal ?? workspaces[0];
  const wanted = ofReminder || request.workspaceId || referenceId(byDefault);
  // Chosen once. A workspace that loads later is used only if there was none before.
  const [workspaceId, setWorkspaceId] = useState(wanted);
  if (!workspaceId && wanted) setWorkspaceId(wanted);
  return <ReminderModal request={request} workspaceId={workspaceId} onClose={onClose} />;
}

export function useReminder(): ReminderContextValue {
  const context = useContext(ReminderContext);
  if (!context) throw new Error('useReminder, ReminderProvider içinde kullanılmalıdır.');
  return context;
}
