import { View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';
import { HeaderButton } from '../header/HeaderButton';
import { useTaskScreenStyles } from '../useTaskScreenStyles';
import { useBulkActions } from './useBulkActions';

/** What the header offers while tasks are selected. */
export function SelectionBar() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const styles = useTaskScreenStyles();
  const { askToArchive, askToDelete, clear } = useBulkActions();
  return (
    <View style={styles.bulkActions}>
      <HeaderButton
        icon="archive-outline"
        label={t('tasksPage.accessibility.archiveSelected')}
        onPress={askToArchive}
      />
      <HeaderButton
        icon="trash-outline"
        color={colors.danger}
        label={t('tasksPage.accessibility.deleteSelected')}
        onPress={askToDelete}
      />
      <HeaderButton icon="close" label={t('tasksPage.accessibility.closeSelection')} onPress={clear} />
    </View>
  );
}
