import { useEffect, useEffectEvent } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { captureBackButton } from '@/platform/back-button';
import { type IconName, Ionicons } from '@/ui/icons';
import { HEADER_ICON_SIZE, useAppTheme } from '@/ui/theme';
import { useBulkActions } from './useBulkActions';

/** What the header offers while tasks are selected. */
export function SelectionBar() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { askToArchive, askToDelete, clear } = useBulkActions();
  const goBack = useEffectEvent(clear);
  useEffect(() => captureBackButton(() => goBack()), []);
  return (
    <View style={styles.bar}>
      <BarButton
        icon="archive-outline"
        color={colors.text}
        label={t('tasksPage.accessibility.archiveSelected')}
        onPress={askToArchive}
      />
      <BarButton
        icon="trash-outline"
        color={colors.danger}
        label={t('tasksPage.accessibility.deleteSelected')}
        onPress={askToDelete}
      />
      <BarButton
        icon="close"
        color={colors.text}
        label={t('tasksPage.accessibility.closeSelection')}
        onPress={clear}
      />
    </View>
  );
}

type ButtonProps = { icon: IconName; color: string; label: string; onPress: () => void };

function BarButton({ icon, color, label, onPress }: ButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={6}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Ionicons name={icon} size={HEADER_ICON_SIZE} color={color} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  button: { width: 34, height: 34, alignItems: 'center', justifyContent: 'center', borderRadius: 12 },
  pressed: { opacity: 0.6 },
});
