import { useRouter } from 'expo-router';
import { ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PROJECT_CARD_VIEWS } from '@/data/preferences/project-card-view';
import { useTranslation } from '@/i18n';
import { START_PAGES, useStartPage } from '@/shell/start-page';
import { useProjectCardView } from '@/ui/cards';
import { Page } from '../parts/Page';
import { LanguageChoice } from './LanguageChoice';
import { PreferenceRow } from './PreferenceRow';
import { ProjectLockSection } from './ProjectLockSection';
import { SegmentedChoice } from './SegmentedChoice';

const PAGES = [START_PAGES.HOME, START_PAGES.ALL_NOTES];
const VIEWS = [PROJECT_CARD_VIEWS.TITLE, PROJECT_CARD_VIEWS.SUMMARY, PROJECT_CARD_VIEWS.PREVIEW];

/** How the app behaves for its user. Every choice applies at once, on every screen. */
export function PreferencesScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const { page, setStartPage } = useStartPage();
  const { view, setProjectCardView } = useProjectCardView();
  return (
    <Page title={t('profile.preferences.title')}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.body, { paddingBottom: bottom + 32 }]}
      >
        <PreferenceRow icon="language-outline" title={t('profile.languageTitle')}>
          <LanguageChoice />
        </PreferenceRow>
        <PreferenceRow icon="navigate-outline" title={t('startPage.settingTitle')}>
          <SegmentedChoice
            label={t('startPage.settingTitle')}
            options={PAGES.map((option) => [option, t(`startPage.${option}`)] as const)}
            value={page}
            onChoose={(option) => void setStartPage(option)}
          />
        </PreferenceRow>
        <PreferenceRow icon="grid-outline" title={t('projectCardView.settingTitle')}>
          <SegmentedChoice
            label={t('projectCardView.settingTitle')}
            options={VIEWS.map((option) => [option, t(`projectCardView.${option}`)] as const)}
            value={view}
            onChoose={(option) => void setProjectCardView(option)}
          />
        </PreferenceRow>
        <PreferenceRow
          icon="apps-outline"
          title={t('bottomBar.settingTitle')}
          hint={t('bottomBar.settingHint')}
          leadsOn
          isLast
          onPress={() => router.push('/profile/preferences/bottom-bar')}
        />
        <ProjectLockSection />
      </ScrollView>
    </Page>
  );
}

const styles = StyleSheet.create({ body: { paddingHorizontal: 20 } });
