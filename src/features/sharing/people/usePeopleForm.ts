import { useState } from 'react';
import type { Id, ResourceAction } from '@/data/records';
import { useUnsentInvitation } from '@/ui/hooks/useUnsentInvitation';
import type { RightsEdit } from '../permissions';
import type { ShareSetup } from '../setup';

/** What is typed and chosen on the people tab. It is kept while another tab is shown. */
export function usePeopleForm({ type, id }: ShareSetup) {
  /** The choice is which rights it gives. */
  const invitation = useUnsentInvitation<ResourceAction[]>(`${type}:${id}`, ['view']);
  const [editor, setEditor] = useState<({ id: Id } & RightsEdit) | null>(null);
  return { invitation, editor, setEditor };
}

export type PeopleForm = ReturnType<typeof usePeopleForm>;
