import { useState } from 'react';
import type { Id, ResourceAction } from '@/data/records';
import { useUnsentInvitation } from '@/ui/hooks/useUnsentInvitation';
import type { RightsEdit } from '../permissions';
import type { ShareSetup } from '../setup';

/** `hadAccess`: an editor closes when its person was removed or added meanwhile. */
type PersonEditor = RightsEdit & { id: Id; hadAccess: boolean };

/** What is typed and chosen on the people tab. It is kept while another tab is shown. */
export function usePeopleForm({ type, id }: ShareSetup) {
  const invitation = useUnsentInvitation(`${type}:${id}`, null);
  /** The rights that an invitation gives. After a restart they may not show any more, so they don't come back. */
  const [chosen, setChosen] = useState<ResourceAction[]>(['view']);
  const [editor, setEditor] = useState<PersonEditor | null>(null);
  return { invitation, chosen, setChosen, editor, setEditor };
}

export type PeopleForm = ReturnType<typeof usePeopleForm>;
