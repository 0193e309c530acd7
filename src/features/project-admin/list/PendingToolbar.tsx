/*
 * Switches the pending list in and out of selection and lets all listed entries be selected or
 * cleared at once. The selected keys live in the screen store, and the buttons are disabled while
 * a bulk approval runs.
 */
import type { ReviewEntry } from '@/data/api';
import { useTranslation } from '@/i18n';
import { hapticFeedback } from '@/ui/widgets';
import { useConsole, useScreen } from '../ConsoleContext';
import { entryKey } from '../rules/entries';
import { NOTHING_SELECTED } from '../store/console-state';
import { Toolbar, ToolbarButton } from './Toolbar';

/** Selects several entries, to approve them at once. */
export function PendingToolbar({ entries }: { entries: readonly ReviewEntry[] }) {
  const { t } = useTranslation();
  const { screen } = useConsole();
  const selecting = useScreen((state) => state.selecting);
  const selected = useScreen((state) => state.selectedKeys);
  const isBusy = useScreen((state) => state.bulkApproving);
  // A single entry needs no bulk approval, but once selecting has begun the bar stays even at 0 or
  // 1 entries, so that it can still be cancelled.
  if (!selecting && entries.length < 2) return null;
  const keys = entries.map(entryKey);
  // `every` is true for an empty list, hence the length check. Selected keys a, b and c with only
  // a and b listed also count as all.
  const hasAll = keys.length > 0 && keys.every((key) => selected.has(key));
  return (
    <Toolbar
      text={
        selecting
          ? t('projectAdmin.bulk.selected', { count: selected.size })
          : t('projectAdmin.pendingBadge', { count: entries.length })
      }
    >
      {selecting && (
        <ToolbarButton
          label={t(`projectAdmin.bulk.${hasAll ? 'clear' : 'selectAll'}`)}
          disabled={isBusy}
          onPress={() => {
            hapticFeedback.selection();
            // Replaces the whole set, so keys of entries that are not listed are dropped too.
            screen.set({ selectedKeys: new Set(hasAll ? [] : keys) });
          }}
        />
      )}
      <ToolbarButton
        label={t(`projectAdmin.bulk.${selecting ? 'cancel' : 'select'}`)}
        icon={selecting ? 'close' : 'checkmark-done-outline'}
        isOn={selecting}
        disabled={isBusy}
        onPress={() => {
          hapticFeedback.light();
          screen.set(selecting ? NOTHING_SELECTED : { selecting: true, composer: null });
        }}
      />
    </Toolbar>
  );
}
