import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { PageHeader } from '@/shell/PageHeader';
import { useAppAlert } from '@/ui/feedback';
import { useAppTheme } from '@/ui/theme';
import { LoadFailure } from '@/ui/widgets';
import type { NoteStore } from '../store/note-store';

/** Shown if neither the device nor the server could provide the note. */
export function MissingNote({ store }: { store: NoteStore }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const alert = useAppAlert();
  const text = t('blankNote.errors.loadFailed');
  return (
    <View style={[styles.page, { backgroundColor: colors.bg }]}>
      <PageHeader title={t('assignedPage.types.note')} />
      <LoadFailure
        text={text}
        retryLabel={t('activity.retry')}
        onRetry={() => void store.load().catch((error: unknown) => alert(text, error))}
      />
    </View>
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
