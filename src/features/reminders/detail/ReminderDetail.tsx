import { useLocalSearchParams, useRouter } from 'expo-router';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { PageHeader } from '@/shell/PageHeader';
import { textOf } from '@/shell/route-params';
import { useNow } from '@/ui/hooks/useNow';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { Loading } from '@/ui/widgets/Loading';
import { useWorkspace } from '@/ui/workspace';
import { DetailActions } from './DetailActions';
import { Row } from './DetailRow';
import { detailView, sourceRoute } from './detail-view';
import { StatusBanner } from './StatusBanner';
import { alertsText, completionText, recipientText, repeatText, sourceText, timeText } from './texts';
import { useReminderDetail } from './useReminderDetail';

export function ReminderDetail() {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const { userId } = useWorkspace();
  const router = useRouter();
  const { id, at } = useLocalSearchParams<{ id: string; at?: string }>();
  const detail = useReminderDetail(textOf(id), textOf(at));
  const { data, isLoading } = detail;
  const now = useNow(data);
  if (isLoading || !data) return <Loading />;

  const { reminder, progress } = data;
  const { source } = reminder;
  const view = detailView(data, userId, now);
  const card = [styles.card, { backgroundColor: colors.card, borderColor: colors.border }];
  const countOf = (state: string) => progress?.find(({ _id }) => _id === state)?.count ?? 0;
  const goSource = () => {
    const route = source && sourceRoute(source);
    if (route) router.push(route);
  };

  return (
    <View style={[styles.screen, { backgroundColor: colors.bg }]}>
      <PageHeader title={t('remindersPage.detail.title')} backLabel={t('checklistItem.back')}>
        <HeaderButton
          icon="create-outline"
          label={t('remindersPage.form.editTitle')}
          size={42}
          color={view.isManager ? colors.primary : colors.subtleText}
          disabled={!view.isManager}
          onPress={() => detail.edit(view)}
        />
      </PageHeader>
      <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing.xl }]}>
        <View style={[card, styles.heading]}>
          <View style={[styles.tile, { backgroundColor: colors.primarySurface }]}>
            <Ionicons name="alarm-outline" size={22} color={colors.primary} />
          </View>
          <View style={styles.texts}>
            <Text style={[styles.title, { color: colors.text }]}>{reminder.title}</Text>
            {reminder.description ? (
              <Text style={[styles.description, { color: colors.muted }]}>{reminder.description}</Text>
            ) : null}
          </View>
        </View>
        {view.state && <StatusBanner state={view.state} dueAt={view.dueAt} now={now} />}
        <View style={[card, styles.rows]}>
          <Row
            icon="time-outline"
            label={t('remindersPage.detail.time')}
            value={timeText(t, i18n.language, reminder, view.dueAt)}
          />
          <Row icon="repeat" label={t('remindersPage.detail.repeat')} value={repeatText(t, reminder)} />
          <Row
            icon="people-outline"
            label={t('remindersPage.detail.recipient')}
            value={recipientText(t, reminder)}
          />
          <Row
            icon="checkmark-done-outline"
            label={t('remindersPage.detail.completion')}
            value={completionText(t, reminder)}
          />
          <Row
            icon="notifications-outline"
            label={t('remindersPage.detail.alerts')}
            value={alertsText(t, reminder)}
          />
          {source?.type && (
            <Row
              icon="link-outline"
              label={t('remindersPage.detail.source')}
              value={sourceText(t, source.type)}
            />
          )}
        </View>
        {progress && (
          <View style={[card, styles.progress]}>
            <Text style={[styles.progressTitle, { color: colors.text }]}>
              {t('remindersPage.detail.progress')}
            </Text>
            <Text style={[styles.description, { color: colors.muted }]}>
              {t('remindersPage.detail.progressText', {
                completed: countOf('completed'),
                pending: countOf('pending'),
              })}
            </Text>
          </View>
        )}
        <DetailActions
          view={view}
          hasSource={Boolean(source?.type)}
          isBusy={detail.isBusy}
          onComplete={() => void detail.complete(view)}
          onSource={goSource}
          onReschedule={() => detail.edit(view)}
          onSnooze={() => void detail.snooze(view)}
          onCancel={() => void detail.cancel()}
        />
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { padding: spacing.lg, gap: spacing.md },
  card: { paddingHorizontal: spacing.lg, paddingVertical: 6, borderWidth: 1, borderRadius: radius.lg },
  // Cuts off the line below the last row.
  rows: { paddingBottom: 0, overflow: 'hidden' },
  heading: { paddingVertical: spacing.lg, flexDirection: 'row', gap: spacing.md },
  tile: { width: 44, height: 44, borderRadius: radius.md, alignItems: 'center', justifyContent: 'center' },
  // A title without a description is centred beside its tile.
  texts: { flex: 1, minHeight: 44, justifyContent: 'center', gap: 4 },
  title: { fontFamily: fonts.bold, fontSize: 18, lineHeight: 25 },
  description: { fontFamily: fonts.regular, fontSize: 13.5, lineHeight: 19 },
  progress: { paddingVertical: spacing.md, gap: 4 },
  progressTitle: { fontFamily: fonts.bold, fontSize: 14 },
});
