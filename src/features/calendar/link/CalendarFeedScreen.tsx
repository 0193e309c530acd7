import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type TextIn, useTranslation } from '@/i18n';
import { PageHeader } from '@/shell/PageHeader';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { FeedButton } from './FeedButton';
import { LinkBlock } from './LinkBlock';
import { StatusRow } from './StatusRow';
import { useCalendarFeed } from './useCalendarFeed';

/** Lets other calendars show the user's tasks. */
export function CalendarFeedScreen() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const { status, hasFailed, link, isBusy, create, regenerate, revoke } = useCalendarFeed();
  const note = (key: TextIn<'calendarFeed'>) => (
    <Text style={[styles.note, { color: colors.muted }]}>{t(`calendarFeed.${key}`)}</Text>
  );

  return (
    <View style={[styles.screen, { backgroundColor: colors.bg }]}>
      <PageHeader title={t('calendarFeed.title')} backLabel={t('profile.title')} />
      {status ? (
        <ScrollView contentContainerStyle={[styles.content, { paddingBottom: bottom + spacing.xl }]}>
          <StatusRow status={status} />
          <Text style={[styles.intro, { color: colors.text }]}>{t('calendarFeed.intro')}</Text>
          {link ? <LinkBlock link={link} /> : status.active && note('hiddenHint')}
          {note('syncNote')}
          {status.active ? (
            <>
              <FeedButton
                icon="refresh"
                label={t('calendarFeed.regenerate')}
                disabled={isBusy}
                onPress={regenerate}
              />
              <FeedButton
                look="text"
                icon="close-circle-outline"
                label={t('calendarFeed.revoke')}
                disabled={isBusy}
                onPress={revoke}
              />
            </>
          ) : (
            <FeedButton
              look="primary"
              icon="calendar"
              label={t('calendarFeed.create')}
              disabled={isBusy}
              onPress={create}
            />
          )}
        </ScrollView>
      ) : (
        <View style={styles.middle}>
          {hasFailed ? note('loadError') : <ActivityIndicator color={colors.primary} />}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { padding: spacing.lg, gap: spacing.lg },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.xl },
  intro: { fontFamily: fonts.regular, fontSize: 15, lineHeight: 22 },
  note: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 19 },
});
