/*
 * Four header buttons act on the selected tasks. Assigning just sets a flag in the screen's state,
 * which opens the choice of people; archiving, deleting and ending the selection are left to the
 * handlers of useBulkActions. The bar keeps no state of its own.
 */
import { View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { taskHeaderButton } from '../header/header-button';
import { useTaskScreen } from '../TaskScreenContext';
import { useTaskScreenStyles } from '../useTaskScreenStyles';
import { useBulkActions } from './useBulkActions';

/** What the header offers while tasks are selected. */
export function SelectionBar() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useTaskScreen();
  const styles = useTaskScreenStyles();
  // While isDeleting is true, the delete button shows as busy. The handlers take the selection
  // from elsewhere: nothing about the selected tasks is passed to them here.
  const { handleBulkArchive, handleBulkDelete, isDeleting, clear } = useBulkActions();
  return (
    <View style={styles.bulkActions}>
      <HeaderButton
        {...taskHeaderButton}
        icon="person-add-outline"
        color={colors.primary}
        label={t('tasksPage.accessibility.assignSelected')}
        onPress={() => screen.set({ bulkAssignOpen: true })}
      />
      <HeaderButton
        {...taskHeaderButton}
        icon="archive-outline"
        label={t('tasksPage.accessibility.archiveSelected')}
        onPress={handleBulkArchive}
      />
      <HeaderButton
        {...taskHeaderButton}
        icon="trash-outline"
        color={colors.danger}
        label={t('tasksPage.accessibility.deleteSelected')}
        busy={isDeleting}
        onPress={handleBulkDelete}
      />
      <HeaderButton
        {...taskHeaderButton}
        icon="close"
        label={t('tasksPage.accessibility.closeSelection')}
        onPress={clear}
      />
    </View>
  );
}
