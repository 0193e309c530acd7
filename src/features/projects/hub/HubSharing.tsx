import type { ResourceItem } from '@/data/resource-item';
import { CardShareSheet, SelectionShareSheet } from '@/features/sharing';
import { BULK_NOT_ASSIGNED, NOT_ASSIGNED } from './actions/texts';
import { useHub, useHubScreen } from './HubContext';

type Props = { selected: readonly ResourceItem[]; reload: () => Promise<void> };

/** The share sheets of one card and of the selected ones. */
export function HubSharing({ selected, reload }: Props) {
  const { screen, users } = useHub();
  const item = useHubScreen(screen, (state) => state.sharing);
  const isSelectionOpen = useHubScreen(screen, (state) => state.isSharingSelection);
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
        items={selected}
        users={users}
        failure={BULK_NOT_ASSIGNED}
        onDone={() => {
          screen.selection.clear();
          void reload();
        }}
        onClose={() => screen.set({ isSharingSelection: false })}
      />
    </>
  );
}
