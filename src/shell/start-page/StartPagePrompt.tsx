import { useIsFocused } from 'expo-router';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { AllNotesIcon } from '@/ui/brand';
import { Ionicons } from '@/ui/icons';
import { Modal } from '@/ui/modal';
import { componentTokens, fonts, spacing, useAppTheme } from '@/ui/theme';
import { useIsHeldByConsent } from '../consent-gate';
import { useIsSplashShown } from '../startup/splash-context';
import { StartPageOption } from './StartPageOption';
import { START_PAGES, type StartPage } from './start-page-store';
import { useOpenStartPage } from './useOpenStartPage';
import { useStartPage } from './useStartPage';

/** Asks for the page that the app opens with, if the user has never chosen one. Lies over the home screen. */
export function StartPagePrompt() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { loaded, chosen, setStartPage } = useStartPage();
  const openStartPage = useOpenStartPage();
  const isSplashShown = useIsSplashShown();
  const isHeld = useIsHeldByConsent();
  // If a link has opened a screen above the home screen, the question waits.
  const isInFront = useIsFocused();
  const choose = async (page: StartPage) => {
    await setStartPage(page);
    if (page === START_PAGES.ALL_NOTES) await openStartPage(page);
  };
  return (
    <Modal
      visible={isInFront && loaded && !chosen && !isSplashShown && !isHeld}
      animationType="fade"
      onRequestClose={() => void choose(START_PAGES.HOME)}
    >
      <View style={styles.backdrop}>
        <ScrollView
          accessibilityViewIsModal
          bounces={false}
          style={[styles.card, { backgroundColor: colors.card }]}
          contentContainerStyle={styles.content}
        >
          <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
            {t('startPage.promptTitle')}
          </Text>
          <Text style={[styles.subtitle, { color: colors.muted }]}>{t('startPage.promptSubtitle')}</Text>
          <StartPageOption
            title={t('startPage.home')}
            hint={t('startPage.homeHint')}
            icon={<Ionicons name="home-outline" size={24} color={colors.primary} />}
            onPress={() => void choose(START_PAGES.HOME)}
          />
          <StartPageOption
            title={t('startPage.allNotes')}
            hint={t('startPage.allNotesHint')}
            icon={<AllNotesIcon size={24} color={colors.primary} />}
            onPress={() => void choose(START_PAGES.ALL_NOTES)}
          />
          <Text style={[styles.footnote, { color: colors.muted }]}>{t('startPage.promptFootnote')}</Text>
        </ScrollView>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.xl,
    backgroundColor: 'rgba(0,0,0,0.45)',
  },
  card: { flexGrow: 0, width: '100%', maxWidth: 420, borderRadius: componentTokens.surfaceRadius },
  content: { gap: spacing.md, padding: spacing.xl },
  title: { fontFamily: fonts.bold, fontSize: 18, lineHeight: 24, textAlign: 'center' },
  subtitle: {
    fontFamily: fonts.regular,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    marginBottom: spacing.xs,
  },
  footnote: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17, textAlign: 'center' },
});
