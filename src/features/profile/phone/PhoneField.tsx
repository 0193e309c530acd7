import { Pressable, StyleSheet, Text, TextInput, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { groupPhoneDigits, type PhoneNumber, typedPhone } from './phone-number';

type Props = {
  value: PhoneNumber;
  onChange: (value: PhoneNumber) => void;
  onChooseCountry: () => void;
  onFocus: () => void;
  onBlur: () => void;
};

export function PhoneField({ value, onChange, onChooseCountry, onFocus, onBlur }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { country, digits } = value;
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('profile.accessibility.selectCountryCode')}
        hitSlop={6}
        onPress={onChooseCountry}
        style={styles.country}
      >
        <Text style={[styles.flag, { color: colors.text }]}>{country.flag}</Text>
        <Text style={[styles.text, { color: colors.text }]}>{country.dialCode}</Text>
        <Ionicons name="chevron-down" size={14} color={colors.muted} />
      </Pressable>
      <View style={[styles.divider, { backgroundColor: colors.border }]} />
      <TextInput
        accessibilityLabel={t('profile.fields.phone')}
        value={groupPhoneDigits(digits, country)}
        onChangeText={(text) => onChange(typedPhone(text, value))}
        keyboardType="phone-pad"
        autoComplete="tel"
        placeholder={t('profile.placeholders.phone')}
        placeholderTextColor={colors.subtleText}
        onFocus={onFocus}
        onBlur={onBlur}
        style={[styles.field, styles.text, { color: colors.text }]}
      />
    </>
  );
}

const styles = StyleSheet.create({
  country: { flexDirection: 'row', alignItems: 'center', gap: 5, minHeight: 32 },
  flag: { fontSize: 18, lineHeight: 24 },
  text: { fontFamily: fonts.medium, fontSize: 15 },
  divider: { width: StyleSheet.hairlineWidth, height: 22, marginHorizontal: spacing.sm },
  field: { flex: 1, minWidth: 0, minHeight: 42 },
});
