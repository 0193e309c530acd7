/*
 * Renders both share sheets and lets the screen store decide which one shows: a non-null `sharing`
 * item opens the first, the `isSharingSelection` flag the second. Closing a sheet resets its own
 * field and leaves the other alone.
 */
import type { ResourceItem } from '@/data/resource-item';
import { CardShareSheet, SelectionShareSheet } from '@/features/sharing';
import { useSelectedKeys } from '@/shell/card-list';
import { BULK_NOT_ASSIGNED, NOT_ASSIGNED } from './actions/texts';
import { useHub, useHubScreen } from './HubContext';
import { cardKey } from './rules/views';

type Props = { cards: readonly ResourceItem[]; reload: () => Promise<void> };

/** The share sheets of one card and of the selected ones. */
export function HubSharing({ cards, reload }: Props) {
  const { screen, users } = useHub();
  const item = useHubScreen(screen, (state) => state.sharing);
  const isSelectionOpen = useHubScreen(screen, (state) => state.isSharingSelection);
  // Holds keys, not items: a selected key without a match in `cards` drops out of the filter below
  // and isn't shared.
  const selected = useSelectedKeys(screen.selection);
  return (
    <>
      <CardShareSheet
        item={item}
        users={users}
        failureTitle={NOT_ASSIGNED}
        reload={reload}
        onClose={() => screen.set({ sharing: null })}
      />
      <SelectionShareSheet
        visible={isSelectionOpen}
        items={cards.filter((item) => selected.has(cardKey(item)))}
        users={users}
        failure={BULK_NOT_ASSIGNED}
        onDone={() => {
          // The selection is emptied without waiting for the reload, so the cards leave selection
          // mode at once.
          screen.selection.clear();
          void reload();
        }}
        onClose={() => screen.set({ isSharingSelection: false })}
      />
    </>
  );
}
