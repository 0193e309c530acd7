import { useIsFocused, useRouter } from 'expo-router';
import { StatusBar } from 'expo-status-bar';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { refreshInvitationBadge } from '@/data/badges';
import { useTranslation } from '@/i18n';
import { PageHeader } from '@/shell/PageHeader';
import { useFailureAlert } from '@/ui/feedback';
import { useReadAgain } from '@/ui/hooks/useReadAgain';
import { useStore } from '@/ui/hooks/useStore';
import { spacing, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { Loading } from '@/ui/widgets/Loading';
import { EmailChangeSheet } from '../email-change/EmailChangeSheet';
import { PhotoPreview } from '../photo/PhotoPreview';
import { useProfilePhoto } from '../photo/useProfilePhoto';
import { EditCard } from './EditCard';
import { IdentityCard } from './IdentityCard';
import { ProfileRows } from './ProfileRows';
import { editedFields } from './profile-form';
import { createProfile, type ProfileStore } from './profile-store';
import { useProfileEditor } from './useProfileEditor';

/** Who is signed in, and links to everything of theirs. */
export function ProfileScreen() {
  const { t } = useTranslation();
  const router = useRouter();
  const { colors, isDark } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const [store] = useState(createProfile);
  const { profile, stored, wasTried } = useStore(store);
  const shown = profile ?? stored;
  useLoadOnFocus(store);
  const editor = useProfileEditor(store, profile);
  const photo = useProfilePhoto(store, profile);
  const { form, newEmail, isSaving } = editor;
  if (!profile && !wasTried) return <Loading />;

  const avatarUser = {
    email: shown?.email,
    fullName: form?.fullName ?? shown?.fullName,
    avatarUrl: shown?.avatarUrl,
  };
  return (
    <View style={[styles.screen, { backgroundColor: colors.bg }]}>
      <StatusBar style={isDark ? 'light' : 'dark'} />
      <PageHeader title={t('profile.title')}>
        <HeaderButton
          icon={form ? 'close' : 'create-outline'}
          label={t(form ? 'profile.edit.cancel' : 'profile.edit.title')}
          expanded={form !== null}
          size={42}
          busy={isSaving}
          disabled={!profile || isSaving}
          onPress={form ? editor.cancelEditing : editor.open}
        />
        <HeaderButton
          icon="shield-checkmark-outline"
          label={t('profile.accountSettings.open')}
          size={42}
          onPress={() => router.push('/profile/account')}
        />
      </PageHeader>
      <KeyboardAwareScrollView
        bottomOffset={24}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.body, { paddingBottom: bottom + spacing.xl }]}
      >
        <IdentityCard profile={shown} canEdit={!!profile} avatarUser={avatarUser} photo={photo} />
        {form && <EditCard form={form} editor={editor} />}
        <ProfileRows />
      </KeyboardAwareScrollView>
      {profile && form && newEmail !== null && (
        <EmailChangeSheet
          newEmail={newEmail}
          profile={profile}
          changes={editedFields(form, profile)}
          onSent={editor.emailChangeSent}
          onClose={editor.closeReauth}
        />
      )}
      {photo.isPreviewOpen && profile?.avatarUrl && <PhotoPreview user={avatarUser} photo={photo} />}
    </View>
  );
}

function useLoadOnFocus(store: ProfileStore): void {
  const { t } = useTranslation();
  const tellFailure = useFailureAlert();
  const isFocused = useIsFocused();
  const load = (tell: (failure: unknown) => void) => {
    store.load().catch(tell);
    void refreshInvitationBadge();
  };
  const error = useStore(store, (state) => state.error);
  // Tells it once: without a connection, each way back from another page would bring the same alert.
  const begin = useEffectEvent(() =>
    load((failure) => {
      if (error === null) tellFailure(t('profile.errors.loadFailed'), failure);
    }),
  );
  useEffect(() => {
    if (isFocused) begin();
  }, [isFocused]);
  useReadAgain(isFocused && error, () => load(() => undefined));
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  body: { gap: spacing.lg, paddingHorizontal: spacing.lg, paddingTop: spacing.md },
});
