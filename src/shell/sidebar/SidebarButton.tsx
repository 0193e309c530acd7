import { Pressable, type StyleProp, View, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { useSidebar } from '@/ui/sidebar';
import { useAppTheme } from '@/ui/theme';
import { createStyles } from './sidebar-button-styles';

type Props = {
  /** Screens tidy up here: they end a selection or close a menu of their own. */
  onBeforeOpen?: () => void;
  style?: StyleProp<ViewStyle>;
  disabled?: boolean;
};

export function SidebarButton({ onBeforeOpen, style, disabled = false }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { openSidebar } = useSidebar();
  const styles = createStyles(colors);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t('sidebar.openMenu')}
      disabled={disabled}
      hitSlop={6}
      onPress={() => {
        onBeforeOpen?.();
        openSidebar();
      }}
      style={({ pressed }) => [styles.button, style, pressed && styles.pressed, disabled && styles.disabled]}
    >
      <View style={styles.icon}>
        <View style={[styles.line, styles.lineLong]} />
        <View style={[styles.line, styles.lineShort]} />
        <View style={[styles.line, styles.lineMid]} />
      </View>
    </Pressable>
  );
}
