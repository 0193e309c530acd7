import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type IconName, Ionicons } from '@/ui/icons';
import { type ColorPalette, fonts, HEADER_ICON_SIZE, spacing, useAppTheme } from '@/ui/theme';

type Props = { refreshing: boolean; onBack: () => void; onRefresh: () => void };

export function SyncIssuesHeader({ refreshing, onBack, onRefresh }: Props) {
  const { colors } = useAppTheme();
  const { top } = useSafeAreaInsets();
  const styles = createStyles(colors);
  return (
    <View style={[styles.header, { paddingTop: top + spacing.sm }]}>
      <HeaderButton icon="chevron-back" label="Geri" color={colors.text} onPress={onBack} />
      <View style={styles.texts}>
        <Text accessibilityRole="header" style={styles.title}>
          Senkronizasyon sorunları
        </Text>
        <Text style={styles.subtitle}>Yerel çalışmalar siz karar verene kadar korunur.</Text>
      </View>
      <HeaderButton
        icon="refresh"
        label="Yenile"
        color={colors.primary}
        disabled={refreshing}
        onPress={onRefresh}
      />
    </View>
  );
}

type ButtonProps = { icon: IconName; label: string; color: string; disabled?: boolean; onPress: () => void };

function HeaderButton({ icon, label, color, disabled = false, onPress }: ButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [buttonStyle, (pressed || disabled) && { opacity: 0.5 }]}
    >
      <Ionicons name={icon} size={HEADER_ICON_SIZE} color={color} />
    </Pressable>
  );
}

const buttonStyle = { alignItems: 'center', justifyContent: 'center', width: 44, height: 44 } as const;

const createStyles = (colors: ColorPalette) =>
  StyleSheet.create({
    header: {
      flexDirection: 'row',
      alignItems: 'center',
      paddingHorizontal: spacing.sm,
      paddingBottom: spacing.sm,
      borderBottomWidth: 1,
      borderBottomColor: colors.border,
      backgroundColor: colors.surface,
    },
    texts: { flex: 1 },
    title: { fontFamily: fonts.bold, fontSize: 17, lineHeight: 23, color: colors.text },
    subtitle: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 16, color: colors.muted },
  });
