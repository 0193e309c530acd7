import { useTranslation } from '@/i18n';
import { START_PAGES, StartPagePrompt, useOpenStartPage } from '@/shell/start-page';
import { ComingButton } from './ComingButton';
import { ComingScreen } from './ComingScreen';

export function ComingHomeScreen() {
  const { t } = useTranslation();
  const openStartPage = useOpenStartPage();
  return (
    <>
      <ComingScreen titleKey="sidebar.today">
        <ComingButton
          label={t('startPage.allNotes')}
          onPress={() => void openStartPage(START_PAGES.ALL_NOTES)}
        />
      </ComingScreen>
      <StartPagePrompt />
    </>
  );
}
