import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { AccountType } from '@/data/api';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts } from '@/ui/theme';
import { AuthScreenStyles, winterColors } from '../look';

const CHOICES: { type: AccountType; icon: IconName }[] = [
  { type: 'individual', icon: 'person-outline' },
  { type: 'company', icon: 'business-outline' },
];

type Props = { selected: AccountType; onSelect: (type: AccountType) => void };

export function AccountTypeChoice({ selected, onSelect }: Props) {
  const { t } = useTranslation();
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={t('auth.register.accountType')}>
      <Text style={AuthScreenStyles.inputLabel}>{t('auth.register.accountType')}</Text>
      <View style={styles.row}>
        {CHOICES.map(({ type, icon }) => {
          const isSelected = type === selected;
          return (
            <Pressable
              key={type}
              accessibilityRole="radio"
              aria-checked={isSelected}
              onPress={() => onSelect(type)}
              style={[styles.choice, isSelected && styles.selected]}
            >
              <Ionicons
                name={icon}
                size={18}
                color={isSelected ? winterColors.primary : winterColors.muted}
              />
              <Text style={[styles.text, isSelected && styles.selectedText]}>
                {t(`auth.register.${type}`)}
              </Text>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8, marginBottom: 14 },
  choice: {
    flex: 1,
    minHeight: 46,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 7,
    paddingHorizontal: 8,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: winterColors.border,
    backgroundColor: 'rgba(255,255,255,0.65)',
  },
  selected: { borderColor: winterColors.primary, backgroundColor: 'rgba(80,104,106,0.09)' },
  text: { flexShrink: 1, fontFamily: fonts.medium, fontSize: 14, color: winterColors.text },
  selectedText: { fontFamily: fonts.bold, color: winterColors.primaryDark },
});
