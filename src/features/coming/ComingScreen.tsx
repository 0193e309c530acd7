import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAppLanguage, useTranslation } from '@/i18n';
import { SidebarButton } from '@/shell/sidebar/SidebarButton';
import { useLeaveScreen } from '@/shell/useLeaveScreen';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { ComingButton } from './ComingButton';

const TEXTS = {
  en: { hint: 'This page is on its way. It opens here as soon as it is ready.', back: 'Go back' },
  tr: { hint: 'Bu sayfa hazırlanıyor. Hazır olunca burada açılacak.', back: 'Geri dön' },
  pl: { hint: 'Ta strona powstaje. Otworzy się tutaj, gdy będzie gotowa.', back: 'Wróć' },
};

type Props = {
  /** Names what will be here. */
  titleKey: string;
  children?: ReactNode;
};

/** Stands in for every screen that isn't built yet. Nothing of this folder stays once all of them are. */
export function ComingScreen({ titleKey, children }: Props) {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const { colors } = useAppTheme();
  const insets = useSafeAreaInsets();
  const leave = useLeaveScreen();
  const texts = TEXTS[language];
  return (
    <View style={[styles.page, { backgroundColor: colors.bg, paddingTop: insets.top + 6 }]}>
      <View style={styles.header}>
        <SidebarButton />
      </View>
      <ScrollView contentContainerStyle={[styles.body, { paddingBottom: insets.bottom + spacing.xl }]}>
        <Ionicons name="construct-outline" size={40} color={colors.primaryLight} />
        <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
          {t(titleKey)}
        </Text>
        <Text style={[styles.hint, { color: colors.muted }]}>{texts.hint}</Text>
        {children}
        <ComingButton label={texts.back} onPress={leave} />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { flexDirection: 'row', minHeight: 46, paddingHorizontal: 14 },
  body: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.md,
    padding: spacing.xl,
  },
  title: { fontFamily: fonts.bold, fontSize: 21, textAlign: 'center' },
  hint: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 21, textAlign: 'center', maxWidth: 320 },
});
