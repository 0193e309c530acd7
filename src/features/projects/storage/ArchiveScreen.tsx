/*
 * Shows the archive by giving the shared stored screen its texts, items and actions. The texts are
 * made first because both the items and the actions need them, and the actions work on the same
 * stored state that the screen shows.
 */
import { useAppLanguage, useTranslation } from '@/i18n';
import { archiveTexts } from './archive-texts';
import { StoredScreen } from './StoredScreen';
import { useStoredActions } from './useStoredActions';
import { useStoredItems } from './useStoredItems';

/** Work that is over, until it is taken up again or moved to the trash. */
export function ArchiveScreen() {
  const { t } = useTranslation();
  const { language } = useAppLanguage();
  const texts = archiveTexts(t);
  const stored = useStoredItems('archive', texts, language);
  return (
    <StoredScreen
      stored={stored}
      actions={useStoredActions(stored, texts)}
      texts={texts}
      searchLabel={t('archivePage.navigation.search')}
      barAction={{
        key: 'refresh',
        icon: 'refresh-outline',
        label: t('archivePage.navigation.refresh'),
        onPress: () => void stored.list.refresh(),
      }}
    />
  );
}
