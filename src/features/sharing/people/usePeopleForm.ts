import { useState } from 'react';
import type { Id, ResourceAction } from '@/data/records';
import { useUnsentInvitation } from '@/ui/hooks/useUnsentInvitation';
import type { RightsEdit } from '../permissions';
import type { ShareSetup } from '../setup';

/** `hadAccess`: an editor closes when its person was removed or added meanwhile. */
type PersonEditor = RightsEdit & { id: Id; hadAccess: boolean };

/** What is typed and chosen on the people tab. It is kept while another tab is shown. */
export function usePeopleForm({ type, id }: ShareSetup) {
  /** The choice is which rights it gives. */
  const invitation = useUnsentInvitation<ResourceAction[]>(`${type}:${id}`, ['view']);
  const [editor, setEditor] = useState<PersonEditor | null>(null);
  return { invitation, editor, setEditor };
}

export type PeopleForm = ReturnType<typeof usePeopleForm>;
