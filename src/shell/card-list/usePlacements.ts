import { useEffectEvent, useLayoutEffect } from 'react';
import type { AppData } from '@/data/app-data';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { useListOrder } from '@/ui/list-order';

type Card = { _id: Id };

/** The places that the user gave to the cards of a list. */
export function usePlacements(listKey: string, data: AppData | null) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const { placements, syncListOrder, moveCard } = useListOrder(listKey, (error) =>
    showAlert(t('listOrder.saveFailed'), error),
  );
  const sync = useEffectEvent(syncListOrder);
  // A layout effect runs before the list is painted, so nobody sees the cards change places.
  useLayoutEffect(() => sync(data), [data]);
  return {
    placements,
    /** Expects `cards` in the order in which they are shown. */
    moveAmong: (cards: readonly Card[], moved: Card, target: Card) =>
      void moveCard(
        cards.map(({ _id }) => String(_id)),
        String(moved._id),
        String(target._id),
      ),
  };
}
