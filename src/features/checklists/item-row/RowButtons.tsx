import { useRef } from 'react';
import { type HostInstance, Pressable, StyleSheet } from 'react-native';
import { useReminder } from '@/features/reminders';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import type { ChecklistItemRowProps } from './ChecklistItemRow';

/** The buttons at the end of an item's row. */
export function RowButtons({ item, compact, ...props }: ChecklistItemRowProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { openReminder } = useReminder();
  const menuButton = useRef<HostInstance>(null);
  const { checklistId, workspaceId, hasReminder, menuOpen = false, onOpenMenu, onCloseMenu } = props;
  const mayRemind = props.canEditItems || props.canCompleteItems;
  const openItemReminder = () =>
    openReminder({
      workspaceId,
      source: { type: 'checklistItem', id: String(checklistId), itemId: item._id, title: item.text },
      onSaved: props.onReminderSaved,
    });
  const button = (icon: IconName, size: number, color: string, label: string, onPress?: () => void) => (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={4}
      onPress={onPress}
      style={styles.button}
    >
      <Ionicons name={icon} size={size} color={color} />
    </Pressable>
  );
  return (
    <>
      {(props.showReminder ?? true) &&
        !!item._id &&
        mayRemind &&
        button(
          hasReminder ? 'alarm' : 'alarm-outline',
          18,
          hasReminder ? colors.warning : colors.primary,
          t('checklistDetail.accessibility.addReminderToItem'),
          openItemReminder,
        )}
      {onOpenMenu && !!item._id && (
        <Pressable
          ref={menuButton}
          accessibilityRole="button"
          accessibilityLabel={t('checklistItem.menu')}
          aria-expanded={menuOpen}
          hitSlop={6}
          onPress={() => (menuOpen ? onCloseMenu?.() : onOpenMenu(menuButton.current))}
          style={[styles.menu, compact && styles.compactMenu]}
        >
          <Ionicons name={menuOpen ? 'close' : 'ellipsis-vertical'} size={16} color={colors.muted} />
        </Pressable>
      )}
      {(props.showDelete ?? true) &&
        props.canDelete &&
        button('close', 20, colors.muted, t('checklistDetail.accessibility.deleteItem'), props.onDelete)}
    </>
  );
}

const styles = StyleSheet.create({
  button: { width: 28, height: 36, alignItems: 'center', justifyContent: 'center' },
  menu: { width: 26, height: 36, alignItems: 'center', justifyContent: 'center' },
  compactMenu: { height: 28 },
});
