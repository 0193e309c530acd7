import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { FloatingMenu, type FloatingMenuProps } from './FloatingMenu';

type Props = Omit<FloatingMenuProps, 'children'> & {
  hasText: boolean;
  onCopy?: () => void;
  onEdit?: () => void;
  onDelete?: () => void;
  onClose?: () => void;
};

/** What can be done with a message. */
export function ActionBar({ hasText, onCopy, onEdit, onDelete, onClose, ...menu }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const button = (icon: IconName, label: string, onPress?: () => void, color = colors.text) => (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && { backgroundColor: colors.surfaceSoft }]}
    >
      <Ionicons name={icon} size={18} color={color} />
    </Pressable>
  );
  return (
    <FloatingMenu {...menu}>
      <View style={styles.bar}>
        {hasText && button('copy-outline', t('chatBubble.copyText'), onCopy)}
        {menu.mine && hasText && button('pencil-outline', t('chatBubble.edit'), onEdit)}
        {menu.mine && button('trash-outline', t('chatBubble.delete'), onDelete, colors.danger)}
        {button('close', t('chatScreen.accessibility.close'), onClose)}
      </View>
    </FloatingMenu>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', gap: 2 },
  button: { width: 38, height: 34, borderRadius: 17, alignItems: 'center', justifyContent: 'center' },
});
