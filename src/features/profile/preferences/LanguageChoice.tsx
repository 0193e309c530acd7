import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useAppLanguage, useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';

const LANGUAGE_OPTIONS = [
  { code: 'en', flag: '🇬🇧' },
  { code: 'tr', flag: '🇹🇷' },
  { code: 'pl', flag: '🇵🇱' },
] as const;

export function LanguageChoice() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { language, setLanguage } = useAppLanguage();
  return (
    <View accessibilityRole="radiogroup" accessibilityLabel={t('profile.languageTitle')} style={styles.group}>
      {LANGUAGE_OPTIONS.map(({ code, flag }) => {
        const isChosen = code === language;
        return (
          <Pressable
            key={code}
            accessibilityRole="radio"
            accessibilityLabel={t(`languages.${code}`)}
            aria-checked={isChosen}
            hitSlop={6}
            onPress={() => void setLanguage(code)}
            style={[
              styles.option,
              { borderBottomColor: isChosen ? colors.primary : 'transparent' },
              !isChosen && styles.other,
            ]}
          >
            <Text allowFontScaling={false} style={[styles.flag, { color: colors.text }]}>
              {flag}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { flexDirection: 'row', gap: 6 },
  option: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center', borderBottomWidth: 2 },
  other: { opacity: 0.4 },
  flag: { fontSize: 24, lineHeight: 32 },
});
