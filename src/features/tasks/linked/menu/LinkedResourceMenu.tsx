/*
 * Draws a button that opens a menu of a row's actions and, while the menu is closed, shows the sum
 * of their counts as a badge. A press first measures the button, then sets the menu's place, then
 * shows it, so the menu appears where the button is now. Choosing an action closes the menu and
 * hands the action's own handler to `afterMenuClose`. Without actions nothing is drawn.
 */
import { useRef, useState } from 'react';
import { Dimensions, type HostInstance, Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { measureAnchor } from '@/ui/anchor';
import { afterMenuClose, type HeaderAction, ResourceHeaderActions } from '@/ui/anchored-actions';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';
import { BadgeCount, hapticFeedback } from '@/ui/widgets';
import { labelWithCount, menuPlace, sumBadges } from '../rules/menu';

/**
 * The three omitted fields are worked out from `label`, or narrowed, when the actions go to
 * `ResourceHeaderActions`.
 */
export type LinkedResourceAction = Omit<HeaderAction, 'title' | 'icon' | 'accessibilityLabel'> & {
  icon: IconName;
  label: string;
  /** A count shown with the action, such as that of unseen activity. */
  badge?: number | string;
  destructive?: boolean;
};

/** The button's size inside of a row. */
export const MENU_SIZE = 26;

type Props = { actions?: readonly LinkedResourceAction[]; size?: number };

/** The button at the end of a linked item's row, with the item's actions behind it. */
export function LinkedResourceMenu({ actions = [], size = 32 }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const button = useRef<HostInstance>(null);
  const [isOpen, setOpen] = useState(false);
  const [place, setPlace] = useState({ top: 0, right: 2 });
  // Stands below the hooks, because React needs the same hooks on each render even if the actions
  // come or go.
  if (actions.length === 0) return null;
  // Badges that are not numbers count as 0, so 3, '2' and 'new' make 5.
  const count = sumBadges(actions);
  const close = () => setOpen(false);

  // If the button can't be measured, the menu still opens, at the place it had last.
  async function open() {
    hapticFeedback.light();
    const rect = await measureAnchor(button.current);
    // The number of actions gives the menu's height, which is needed when it opens above the
    // button.
    if (rect) setPlace(menuPlace(rect, actions.length, Dimensions.get('window')));
    setOpen(true);
  }

  function run({ destructive, onPress }: LinkedResourceAction) {
    if (destructive) hapticFeedback.warning();
    else hapticFeedback.light();
    close();
    afterMenuClose(onPress);
  }

  return (
    <>
      <Pressable
        ref={button}
        accessibilityRole="button"
        accessibilityLabel={t('taskLinks.actions.menu')}
        aria-expanded={isOpen}
        // Not to the left: the button beside it would lose a quarter.
        hitSlop={{ top: 6, bottom: 6, right: 6 }}
        onPress={isOpen ? close : open}
        style={({ pressed }) => [styles.button, { width: size, height: size }, pressed && styles.pressed]}
      >
        <Ionicons name={isOpen ? 'close' : 'ellipsis-vertical'} size={16} color={colors.muted} />
        {count > 0 && !isOpen && (
          <View style={[styles.badge, { backgroundColor: colors.primary }]}>
            <BadgeCount count={count} style={[styles.count, { color: colors.bg }]} />
          </View>
        )}
      </Pressable>
      <ResourceHeaderActions
        visible={isOpen}
        {...place}
        showClose={false}
        actionWidth={190}
        menuLabel={t('taskLinks.actions.menu')}
        onClose={close}
        actions={actions.map((action) => ({
          ...action,
          title: labelWithCount(action),
          accessibilityLabel: action.label,
          // Follows the spread, so it replaces the action's own `onPress`, which `run` passes on
          // after closing the menu.
          onPress: () => run(action),
        }))}
      />
    </>
  );
}

const styles = StyleSheet.create({
  button: { alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
  badge: {
    position: 'absolute',
    top: -3,
    right: -3,
    minWidth: 15,
    height: 15,
    paddingHorizontal: 3,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    pointerEvents: 'none',
  },
  count: { fontFamily: fonts.bold, fontSize: 8.5, lineHeight: 12 },
});
