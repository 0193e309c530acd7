import { useState } from 'react';
import type { Id, ResourceAction } from '@/data/records';
import type { RightsEdit } from '../permissions';

/** What is typed and chosen on the people tab. It is kept while another tab is shown. */
export function usePeopleForm() {
  const [email, setEmail] = useState('');
  /** The rights that an invitation gives. */
  const [invitationKeys, setInvitationKeys] = useState<ResourceAction[]>(['view']);
  const [editor, setEditor] = useState<({ id: Id } & RightsEdit) | null>(null);
  return { email, setEmail, invitationKeys, setInvitationKeys, editor, setEditor };
}

export type PeopleForm = ReturnType<typeof usePeopleForm>;
