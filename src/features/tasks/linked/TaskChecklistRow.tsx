/*
 * Draws a marker followed by the checklist's name or, while it is open, by the checklist itself. A
 * press on the marker or the name toggles it. A long press on the marker or a press on the dots
 * measures that element and stores the result in `menu`, which makes `ResourceHeaderActions`
 * visible at that place. The parent owns the open state, this row owns the menu.
 */
import { type ReactNode, useRef, useState } from 'react';
import { type HostInstance, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import {
  afterMenuClose,
  type MenuPosition,
  measureMenuAnchor,
  ResourceHeaderActions,
} from '@/ui/anchored-actions';
import { Ionicons } from '@/ui/icons';
import type { SwipeAction } from '@/ui/swipe-row';
import { fonts, useAppTheme } from '@/ui/theme';
import { hapticFeedback } from '@/ui/widgets';
import type { LinkedResourceItem } from '../rules/linked-entries';
import { TASK_ROW_INSET } from '../task-card/look';
import { BranchMarker } from './rows/BranchMarker';
import { shownName } from './rules/shown-name';

type Props = {
  item: LinkedResourceItem;
  /**
   * If empty, the dots are not drawn and a long press does nothing.
   */
  actions: readonly SwipeAction[];
  isOpen: boolean;
  /**
   * Left out if the row must keep its state. The name then can't be pressed, and the marker reacts
   * only to a long press, provided there are actions.
   */
  onToggle?: () => void;
  /** The checklist itself. While it is open, it replaces the name. */
  children: ReactNode;
};

/**
 * Shorter than the 500 ms that `Pressable` waits by default.
 */
const LONG_PRESS_MS = 320;

/** The checklist of a task. Its actions open in a menu beside what was pressed. */
export function TaskChecklistRow({ item, actions, isOpen, onToggle, children }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const insets = useSafeAreaInsets();
  // The marker is mounted in both states, the dots only while the row is folded. An open checklist
  // therefore reaches its menu by a long press on the marker.
  const marker = useRef<HostInstance>(null);
  const button = useRef<HostInstance>(null);
  // Null means closed. Position and visibility are one value, so they can't disagree.
  const [menu, setMenu] = useState<MenuPosition | null>(null);
  const name = shownName({ type: 'checklist', item }, t);
  const hasMenu = actions.length > 0;
  // Stays undefined without `onToggle`, so `!toggle` can also serve as the test for disabling the
  // pressables.
  const toggle =
    onToggle &&
    (() => {
      hapticFeedback.selection();
      onToggle();
    });

  // If measuring gives no place, the menu opens near the upper right corner, 64 below the top
  // inset: an inset of 47 puts it at 111.
  const open = (anchor: HostInstance | null) =>
    measureMenuAnchor(anchor, actions.length, insets, (place) =>
      setMenu(place ?? { top: insets.top + 64, right: 14 }),
    );

  return (
    <View style={[styles.row, isOpen && styles.openRow]}>
      <Pressable
        ref={marker}
        accessibilityRole="button"
        accessibilityLabel={t('taskLinks.createMenu.checklist')}
        aria-expanded={isOpen}
        disabled={!hasMenu && !toggle}
        delayLongPress={LONG_PRESS_MS}
        onPress={toggle}
        onLongPress={() => {
          // Needed because the marker stays enabled for toggling when there are no actions.
          if (!hasMenu) return;
          hapticFeedback.medium();
          open(marker.current);
        }}
        style={isOpen && styles.openMarker}
      >
        <BranchMarker type="checklist" isOpen={isOpen} />
      </Pressable>
      {isOpen ? (
        <View style={styles.taskChecklistDetail}>{children}</View>
      ) : (
        <Pressable
          accessibilityRole="button"
          disabled={!toggle}
          onPress={toggle}
          style={styles.taskChecklistCollapsedTitleButton}
        >
          <Text numberOfLines={1} style={[styles.taskChecklistCollapsedTitle, { color: colors.text }]}>
            {name}
          </Text>
        </Pressable>
      )}
      {hasMenu && !isOpen && (
        <Pressable
          ref={button}
          accessibilityRole="button"
          accessibilityLabel={t('taskLinks.actions.menu')}
          hitSlop={6}
          onPress={() => {
            hapticFeedback.light();
            open(button.current);
          }}
          style={({ pressed }) => [styles.taskChecklistCollapsedMenu, pressed && styles.pressed]}
        >
          <Ionicons name="ellipsis-vertical" size={16} color={colors.muted} />
        </Pressable>
      )}
      <ResourceHeaderActions
        visible={menu !== null}
        top={menu?.top ?? 0}
        right={menu?.right}
        showClose={false}
        actionWidth={190}
        menuLabel={t('taskLinks.createMenu.checklist')}
        onClose={() => setMenu(null)}
        actions={actions.map(({ label, onPress, ...action }) => ({
          ...action,
          title: label,
          // The menu is closed first, and the action is handed to `afterMenuClose` instead of
          // being called here while the menu is still on screen.
          onPress: () => {
            setMenu(null);
            afterMenuClose(onPress);
          },
        }))}
      />
    </View>
  );
}

/**
 * `openRow` comes after `row` in the style array and overrides it: the minimum height falls from
 * 40 to 34, and the marker stays at the top beside a long checklist instead of in its middle.
 */
const styles = StyleSheet.create({
  row: { minHeight: 40, paddingRight: TASK_ROW_INSET, flexDirection: 'row', alignItems: 'center' },
  openRow: { minHeight: 34, alignItems: 'flex-start' },
  openMarker: { paddingTop: 10 },
  taskChecklistDetail: { flex: 1, minWidth: 0 },
  taskChecklistCollapsedTitleButton: { flex: 1, minHeight: 40, justifyContent: 'center' },
  taskChecklistCollapsedTitle: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 19 },
  taskChecklistCollapsedMenu: { width: 28, height: 28, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
