import type { ReviewEntry } from '@/data/api';
import { useTranslation } from '@/i18n';
import { hapticFeedback } from '@/ui/widgets';
import { useConsole, useScreen } from '../ConsoleContext';
import { entryKey } from '../rules/entries';
import { NOTHING_SELECTED } from '../store/console-state';
import { Toolbar, ToolbarButton } from './Toolbar';

/** Several entries can be approved at once: here they are chosen. */
export function PendingToolbar({ entries }: { entries: readonly ReviewEntry[] }) {
  const { t } = useTranslation();
  const { screen } = useConsole();
  const isSelecting = useScreen((state) => state.isSelecting);
  const selected = useScreen((state) => state.selected);
  const isBusy = useScreen((state) => state.isApprovingSelected);
  if (!isSelecting && entries.length < 2) return null;
  const keys = entries.map(entryKey);
  const hasAll = keys.length > 0 && keys.every((key) => selected.has(key));
  return (
    <Toolbar
      text={
        isSelecting
          ? t('projectAdmin.bulk.selected', { count: selected.size })
          : t('projectAdmin.pendingBadge', { count: entries.length })
      }
    >
      {isSelecting && (
        <ToolbarButton
          label={t(`projectAdmin.bulk.${hasAll ? 'clear' : 'selectAll'}`)}
          disabled={isBusy}
          onPress={() => {
            hapticFeedback.selection();
            screen.set({ selected: new Set(hasAll ? [] : keys) });
          }}
        />
      )}
      <ToolbarButton
        label={t(`projectAdmin.bulk.${isSelecting ? 'cancel' : 'select'}`)}
        icon={isSelecting ? 'close' : 'checkmark-done-outline'}
        isOn={isSelecting}
        disabled={isBusy}
        onPress={() => {
          hapticFeedback.light();
          screen.set(isSelecting ? NOTHING_SELECTED : { isSelecting: true, composer: null });
        }}
      />
    </Toolbar>
  );
}
