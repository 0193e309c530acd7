import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { PageHeader } from '@/shell/PageHeader';
import { useAppTheme } from '@/ui/theme';
import { ChecklistLoadingPlaceholder } from './ChecklistLoadingPlaceholder';
import { LoadFailure } from './LoadFailure';

type Props = { isLoading: boolean; refusal: unknown; onRetry: () => void };

/** Shown until the device or the server has provided the checklist. */
export function UnknownChecklist({ isLoading, ...failure }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={[styles.page, { backgroundColor: colors.bg }]}>
      <PageHeader title={t('assignedPage.types.checklist')} />
      {isLoading ? <ChecklistLoadingPlaceholder /> : <LoadFailure {...failure} />}
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
