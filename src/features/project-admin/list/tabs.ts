/*
 * Maps each tab to its icon, label and placeholder as plain data. Texts are translation keys, so
 * the component that draws them has to pass them through `t`, and colours are names to be looked
 * up in the theme.
 */
import type { TextKey } from '@/i18n';
import type { IconName } from '@/ui/icons';
import type { Tab } from '../rules/entries';

/**
 * Without a `hint` the placeholder shows its text alone.
 */
type Empty = { icon: IconName; text: TextKey; hint?: TextKey };
/**
 * The table below is a Record over `Tab`, so adding a tab fails to compile until it has a look
 * here.
 */
type TabLook = { icon: IconName; label: TextKey; color: 'warning' | 'danger'; empty: Empty };

/** The text keys and looks of the tabs. A tab has its colour only while it has entries. */
export const TAB_LOOKS: Record<Tab, TabLook> = {
  pending: {
    icon: 'hourglass-outline',
    label: 'projectAdmin.tabs.pending',
    color: 'warning',
    empty: {
      icon: 'checkmark-done-outline',
      text: 'projectAdmin.empty.pending',
      hint: 'projectAdmin.empty.pendingHint',
    },
  },
  changes: {
    icon: 'arrow-undo-outline',
    label: 'projectAdmin.tabs.changes',
    color: 'danger',
    empty: { icon: 'sparkles-outline', text: 'projectAdmin.empty.changes' },
  },
  blocked: {
    icon: 'warning-outline',
    label: 'projectAdmin.blocker.tab',
    color: 'danger',
    empty: {
      icon: 'hand-left-outline',
      text: 'projectAdmin.blocker.empty',
      hint: 'projectAdmin.blocker.emptyHint',
    },
  },
  overdue: {
    icon: 'alert-circle-outline',
    label: 'projectAdmin.tabs.overdue',
    color: 'danger',
    empty: { icon: 'calendar-outline', text: 'projectAdmin.empty.overdue' },
  },
};
