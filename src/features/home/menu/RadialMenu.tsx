/*
 * Draws the whole menu from the state it is given and keeps none itself: presses call into that
 * state, and the resulting isOpen and stage decide what appears. The order of the children is
 * their stacking order: the scrim lies lowest, then the entries, the open column and the menu
 * button, from under which the entries emerge. Scrim and columns are mounted only while needed,
 * the entries at all times.
 */
import { Pressable, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { useNotificationBadge, useReminderBadge, useUnreadMessageBadge } from '@/ui/badges';
import { useHomeLook } from '../look/HomeLook';
import { MenuButton } from './MenuButton';
import { RadialItem } from './RadialItem';
import { RadialSubmenu } from './RadialSubmenu';
import type { RadialMenuState } from './useRadialMenu';

/** The way from home to everything else, on a quarter of a circle around the menu button. */
export function RadialMenu({ menu }: { menu: RadialMenuState }) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  const { bottom } = useSafeAreaInsets();
  // Looked up by the key of an entry. Other entries get undefined, which RadialItem turns into 0
  // and so shows no badge.
  const badges: Record<string, number | undefined> = {
    messages: useUnreadMessageBadge(),
    notifications: useNotificationBadge(),
    reminders: useReminderBadge(),
  };
  const { isOpen, stage, entries } = menu;
  // Ties a column to the entry that opens it: if the second of five entries has the current stage,
  // anchorIndex is 1 and anchorCount 5. Without a match the index is -1, which has no effect in
  // the main stage, as no column is drawn then.
  const column = {
    anchorIndex: entries.findIndex((entry) => entry.stage === stage),
    anchorCount: entries.length,
    bottomInset: bottom,
  };
  return (
    // One toolbar, so that the arrow keys move between its buttons.
    <View accessibilityRole="toolbar" style={styles.menu}>
      {isOpen && (
        <Animated.View entering={FadeIn.duration(250)} exiting={FadeOut.duration(200)} style={styles.scrim}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={t('home.nav.closeMenu')}
            onPress={menu.close}
            style={styles.scroll}
          />
        </Animated.View>
      )}
      {entries.map((entry, index) => (
        <RadialItem
          key={entry.key}
          item={entry}
          index={index}
          count={entries.length}
          badge={badges[entry.key]}
          open={isOpen}
          dimmed={stage !== 'main' && stage !== entry.stage}
          bottomInset={bottom}
          label={t(entry.labelKey)}
          onPress={() => menu.pressRadialItem(entry)}
        />
      ))}
      {isOpen && stage === 'add' && (
        <RadialSubmenu
          key="add"
          items={menu.additions}
          {...column}
          onSelect={({ key }) => menu.selectAddEntry(key)}
        />
      )}
      {isOpen && stage === 'workspace' && (
        <RadialSubmenu
          key="workspace"
          items={menu.workspaces}
          {...column}
          onSelect={({ filter }) => menu.openWorkspaceEntry(filter)}
        />
      )}
      <MenuButton open={isOpen} stage={stage} bottomInset={bottom} onPress={menu.pressMenuButton} />
    </View>
  );
}
