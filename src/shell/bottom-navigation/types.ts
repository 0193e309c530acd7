import type { IconName } from '@/ui/icons';

/** One tab of a screen that shows tabs of its own in the bar, in place of the workspaces. */
export type BottomNavItem = {
  key: string;
  label: string;
  icon: IconName;
  activeIcon?: IconName;
  badgeCount?: number;
  opensContentMenu?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  onLongPress?: () => void;
};

/** A button that a screen adds after the tabs. */
export type BottomNavAction = {
  key: string;
  label: string;
  icon: IconName;
  activeIcon?: IconName;
  active?: boolean;
  onPress: () => void;
  accessibilityLabel?: string;
};

/** One row of the menu in which a screen's user chooses the kind of content to see. */
export type ContentFilterOption = { key: string; label: string; icon: IconName };
