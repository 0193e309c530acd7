import type { IconName } from '@/ui/icons';

/** One tab of a screen that brings its own. */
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

/** One button of the screen's own, after the tabs. */
export type BottomNavAction = {
  key: string;
  label: string;
  icon: IconName;
  activeIcon?: IconName;
  active?: boolean;
  onPress: () => void;
  accessibilityLabel?: string;
};

/** One row of the content menu. */
export type ContentFilterOption = { key: string; label: string; icon: IconName };
