import { useIsFocused, useRouter } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useState } from 'react';
import { RefreshControl, SectionList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { PageHeader } from '@/shell/PageHeader';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { userErrorMessage } from '@/ui/feedback';
import { useReadAgain } from '@/ui/hooks/useReadAgain';
import { useStore } from '@/ui/hooks/useStore';
import { spacing, useAppTheme } from '@/ui/theme';
import { EmptyState } from '@/ui/widgets';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { Loading } from '@/ui/widgets/Loading';
import { TabStrip } from '../parts/TabStrip';
import { GroupHeading } from './GroupHeading';
import { InvitationRow } from './InvitationRow';
import { createInvitations } from './invitations-store';
import { INVITATION_TABS, type InvitationTab, tabsOf } from './rules/tabs';
import { useInvitationActions } from './useInvitationActions';
import { VerificationCard } from './VerificationCard';

/** The invitations that the user has received and sent. Its texts are Turkish in every language. */
export function SentInvitationsScreen() {
  const { colors, isDark } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const router = useRouter();
  const [invitations] = useState(createInvitations);
  const { held, isLoading, isRefreshing, error, partError } = useStore(invitations);
  const [shown, setShown] = useState<InvitationTab>('received');
  const { busy, actionsOf, sendVerificationEmail } = useInvitationActions(invitations);
  const { groups, counts, pending, total } = tabsOf(held);
  const refresh = () => void invitations.load({ refresh: true });

  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    void invitations.load();
    return invitations.drop;
  }, [isFocused, invitations]);

  const failure = error ?? partError;
  // Whoever comes back may just have opened the mailed link that confirms their address.
  useReadAgain(isFocused && failure, () => void invitations.load({ isQuiet: !error }), isFocused);
  const { empty } = INVITATION_TABS.find(({ key }) => key === shown) ?? INVITATION_TABS[0];
  const showsCard = shown === 'received' && held.needsVerification && !error;
  const emptyText = failure ? userErrorMessage(failure, 'Davetler yüklenemedi.') : empty;

  return (
    <View style={[styles.screen, { backgroundColor: colors.bg }]}>
      <StatusBar style={isDark ? 'light' : 'dark'} />
      <PageHeader
        title="Davetler"
        subtitle={isLoading ? undefined : `${pending} bekleyen · ${total} toplam`}
        backLabel="Profile dön"
      >
        <HeaderButton
          icon="refresh"
          label="Davetleri yenile"
          size={42}
          busy={isRefreshing}
          onPress={refresh}
        />
      </PageHeader>
      <TabStrip
        tabs={INVITATION_TABS.map(({ key, label }) => ({ key, label, count: counts[key] }))}
        shown={shown}
        onChoose={setShown}
      />
      {isLoading ? (
        <Loading />
      ) : (
        <SectionList
          sections={error ? [] : groups[shown]}
          keyExtractor={({ key }) => key}
          stickySectionHeadersEnabled={false}
          contentContainerStyle={[styles.list, { paddingBottom: bottom + spacing.xl }]}
          refreshControl={
            <RefreshControl refreshing={isRefreshing} onRefresh={refresh} tintColor={colors.primary} />
          }
          ListHeaderComponent={
            showsCard ? <VerificationCard busy={busy} onSend={sendVerificationEmail} /> : undefined
          }
          ListEmptyComponent={showsCard && !failure ? undefined : <EmptyState text={emptyText} />}
          renderSectionHeader={({ section }) => (
            <GroupHeading
              group={section}
              onOpen={
                section.workspaceId
                  ? () => router.push(`/workspaces/${section.workspaceId}/settings`)
                  : undefined
              }
            />
          )}
          renderItem={({ item }) => (
            <RecordBoundary
              record={item}
              draw={() => <InvitationRow row={item} isBusy={busy === item.key} actions={actionsOf(item)} />}
            />
          )}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { flexGrow: 1, paddingHorizontal: spacing.lg },
});
