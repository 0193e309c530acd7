import type { Person } from '@/data/records';

export type RevisionNoteModalProps = {
  visible: boolean;
  itemText: string;
  /** Whose completion is sent back. */
  person?: Person;
  onSend: (note: string) => Promise<unknown>;
  onClose: () => void;
};

/** The sheet that asks one person to do a checklist item again. Mount it for one request. */
export function RevisionNoteModal(_props: RevisionNoteModalProps) {
  return null;
}
