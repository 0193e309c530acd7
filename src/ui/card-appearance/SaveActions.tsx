import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { fonts, useAppTheme } from '@/ui/theme';

type Props = { saving: boolean; canSave: boolean; onCancel: () => void; onSave: () => void };

export function SaveActions({ saving, canSave, onCancel, onSave }: Props) {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const disabled = saving || !canSave;
  return (
    <View style={[styles.row, { borderColor: colors.borderSoft }]}>
      <Pressable
        accessibilityRole="button"
        disabled={saving}
        onPress={onCancel}
        style={[styles.button, { backgroundColor: colors.selectedSoft }]}
      >
        <Text style={[styles.label, { color: colors.text }]}>{t('common.cancel')}</Text>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityState={{ disabled, busy: saving }}
        disabled={disabled}
        onPress={onSave}
        style={[styles.button, styles.save, { backgroundColor: colors.primary }, disabled && styles.disabled]}
      >
        <Text
          numberOfLines={1}
          style={[styles.label, { color: isDark ? colors.primarySurface : colors.fabIcon }]}
        >
          {t(`projectCardAppearance.${saving ? 'saving' : 'save'}`)}
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10, paddingHorizontal: 20, paddingTop: 12, borderTopWidth: 1 },
  button: {
    flex: 1,
    minHeight: 48,
    paddingHorizontal: 12,
    borderRadius: 15,
    alignItems: 'center',
    justifyContent: 'center',
  },
  save: { flex: 2 },
  label: { fontFamily: fonts.bold, fontSize: 15 },
  disabled: { opacity: 0.45 },
});
