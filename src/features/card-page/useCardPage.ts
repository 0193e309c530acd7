import { useState } from 'react';
import { ownerDisplayName } from '@/data/people/resource-owner';
import type { Person } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useNotice, useSelection } from '@/shell/card-list';
import { useRequestPin } from '@/ui/project-lock';
import { canSelect, type Listed, type PageKind } from './page-kind';

type Options<T> = { users: readonly Person[]; onOpen: (item: T) => void };

/** The selection, the notice and the item to share on a page of cards, and what presses on a card do. */
export function useCardPage<T extends Listed>(kind: PageKind<T>, { users, onOpen }: Options<T>) {
  const { t } = useTranslation();
  const selection = useSelection();
  const [notice, showNotice] = useNotice();
  const requestPin = useRequestPin();
  const [sharing, setSharing] = useState<T | null>(null);
  /** Sharing a project gives access to all that it contains, so it may ask for the PIN first. */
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
