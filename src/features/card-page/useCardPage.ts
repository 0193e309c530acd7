import { useState } from 'react';
import { ownerDisplayName } from '@/data/people/resource-owner';
import type { Person, Reference } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useNotice, useSelection } from '@/shell/card-list';
import { useIsBehindPin, useRequestPin } from '@/ui/project-lock';
import { canSelect, type Listed, type PageKind } from './page-kind';

type Options<T> = { users: readonly Person[]; onOpen: (item: T) => void };

/** State of a page of cards: its selection, its notice and the card to share. Also handles presses. */
export function useCardPage<T extends Listed>(kind: PageKind<T>, { users, onOpen }: Options<T>) {
  const { t } = useTranslation();
  const selection = useSelection();
  const [notice, showNotice] = useNotice();
  const requestPin = useRequestPin();
  const isBehindPin = useIsBehindPin();
  const [sharing, setSharing] = useState<T | null>(null);
  // Leaving the app locks the project again, and the sheet would still show what the card contains.
  if (sharing && isBehindPin(sharing as { projectId?: Reference })) setSharing(null);
  /** Asks for the PIN of locked projects: sharing a project gives access to all that it contains. */
  const permitsSharing = (items: readonly T[]) =>
    requestPin(kind.type === 'project' ? items.map(({ _id }) => _id) : []);
  const toggle = ({ _id }: T) => selection.toggle(String(_id));
  return {
    selection,
    notice,
    sharing,
    permitsSharing,
    share: async (item: T) => {
      if (await permitsSharing([item])) setSharing(item);
    },
    endSharing: () => setSharing(null),
    handleLongPress(item: T) {
      if (canSelect(kind, item)) return toggle(item);
      const name = ownerDisplayName(item, users, t(`${kind.texts}.contentOwner`));
      showNotice(t(`${kind.texts}.ownershipNotice`, { name }));
    },
    press(item: T) {
      if (!selection.isActive()) onOpen(item);
      else if (canSelect(kind, item)) toggle(item);
    },
  };
}

export type CardPageState<T extends Listed> = ReturnType<typeof useCardPage<T>>;
