import { useSyncExternalStore } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { getConnectivity, subscribeConnectivity } from '@/data/connection/connectivity';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { Card } from '../parts/Card';
import type { Support } from './useSupport';

/** Requests that wait on the device. While any request is in flight, none can be deleted. */
export function DraftsCard({ support }: { support: Support }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { isOnline } = useSyncExternalStore(subscribeConnectivity, getConnectivity, getConnectivity);
  const { drafts, isBusy, sendAll, removeDraft } = support;
  const send = isBusy ? (
    <ActivityIndicator size="small" color={colors.primary} />
  ) : (
    <Pressable accessibilityRole="button" hitSlop={12} onPress={sendAll}>
      <Text style={[styles.send, { color: colors.primary }]}>{t('support.sendNow')}</Text>
    </Pressable>
  );
  return (
    <Card title={t('support.drafts', { count: drafts.length })} action={isOnline && send}>
      {drafts.map(({ id, subject }) => (
        <View key={id} style={styles.row}>
          <View style={styles.texts}>
            <Text numberOfLines={2} style={[styles.subject, { color: colors.text }]}>
              {subject}
            </Text>
            <Text style={[styles.hint, { color: colors.muted }]}>{t('support.localDraft')}</Text>
          </View>
          <HeaderButton
            icon="trash-outline"
            label={`${t('projectLock.delete')}, ${subject}`}
            color={colors.danger}
            disabled={isBusy}
            onPress={() => void removeDraft(id)}
          />
        </View>
      ))}
    </Card>
  );
}

const styles = StyleSheet.create({
  send: { fontFamily: fonts.semibold, fontSize: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 44 },
  texts: { flex: 1, gap: 2 },
  subject: { fontFamily: fonts.bold, fontSize: 14, lineHeight: 20 },
  hint: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
});
