import { Pressable, StyleSheet, Text } from 'react-native';
import { localeTag, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { ProfileSheet } from '../parts/ProfileSheet';
import { PHONE_COUNTRIES, type PhoneCountry } from './phone-countries';

type Props = { selected: PhoneCountry; onSelect: (country: PhoneCountry) => void; onClose: () => void };

export function CountryPicker({ selected, onSelect, onClose }: Props) {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const compare = new Intl.Collator(localeTag(i18n.language)).compare;
  const countries = PHONE_COUNTRIES.map((country) => ({
    country,
    name: t(`profile.countries.${country.code}`),
  })).sort((a, b) => compare(a.name, b.name));
  return (
    <ProfileSheet
      title={t('profile.countryPicker.title')}
      subtitle={t('profile.countryPicker.subtitle')}
      closeLabel={t('profile.actions.close')}
      outsideLabel={t('profile.accessibility.closeCountryPicker')}
      onClose={onClose}
    >
      {countries.map(({ country, name }) => {
        const isSelected = country.code === selected.code;
        return (
          <Pressable
            key={country.code}
            accessibilityRole="button"
            accessibilityLabel={`${name}, ${country.dialCode}`}
            aria-selected={isSelected}
            onPress={() => onSelect(country)}
            style={({ pressed }) => [styles.row, pressed && styles.pressed]}
          >
            <Text style={[styles.flag, { color: colors.text }]}>{country.flag}</Text>
            <Text
              numberOfLines={1}
              style={[styles.name, { color: colors.text }, isSelected && styles.selectedName]}
            >
              {name}
            </Text>
            <Text style={[styles.code, { color: isSelected ? colors.primary : colors.muted }]}>
              {country.dialCode}
            </Text>
            {isSelected && <Ionicons name="checkmark" size={18} color={colors.primary} />}
          </Pressable>
        );
      })}
    </ProfileSheet>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 44 },
  pressed: { opacity: 0.6 },
  flag: { fontSize: 21, lineHeight: 28 },
  name: { flex: 1, fontFamily: fonts.regular, fontSize: 15 },
  selectedName: { fontFamily: fonts.semibold },
  code: { fontFamily: fonts.medium, fontSize: 14 },
});
