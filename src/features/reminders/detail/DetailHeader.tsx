import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';

export function DetailHeader({ canEdit, onEdit }: { canEdit: boolean; onEdit: () => void }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { top } = useSafeAreaInsets();
  const leave = useLeaveScreen();
  return (
    <View style={[styles.header, { paddingTop: top + 6 }]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('checklistItem.back')}
        onPress={leave}
        style={styles.button}
      >
        <Ionicons name="arrow-back" size={22} color={colors.text} />
      </Pressable>
      <Text accessibilityRole="header" numberOfLines={1} style={[styles.title, { color: colors.text }]}>
        {t('remindersPage.detail.title')}
      </Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('remindersPage.form.editTitle')}
        disabled={!canEdit}
        onPress={onEdit}
        style={styles.button}
      >
        <Ionicons name="create-outline" size={21} color={canEdit ? colors.primary : colors.subtleText} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  header: { paddingHorizontal: 10, paddingBottom: 6, flexDirection: 'row', alignItems: 'center' },
  button: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  title: { flex: 1, textAlign: 'center', fontFamily: fonts.bold, fontSize: 17 },
});
