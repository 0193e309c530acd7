/*
 * Shows the account's address, the legal documents and the way to account deletion on one
 * scrolling page. The profile is loaded here, while `LegalDocuments` loads its own data. The
 * address area has three states: a spinner until there is a profile or an error, then the address,
 * or a dash if there is none. Deletion isn't done here; the row only opens its screen.
 */
import { useIsFocused, useRouter } from 'expo-router';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { api } from '@/data/api';
import { useTranslation } from '@/i18n';
import { useLoad } from '@/ui/hooks/useLoad';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { LinkRow } from '../parts/LinkRow';
import { Page } from '../parts/Page';
import { LegalDocuments } from './LegalDocuments';
import { SectionTitle } from './SectionTitle';

/** The address for signing in, the legal documents, and the link to delete the account. */
export function AccountSettingsScreen() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Added to the padding at the end of the list, so that the delete row can be scrolled clear of
  // the phone's bottom edge.
  const { bottom } = useSafeAreaInsets();
  const router = useRouter();
  // Loading depends on focus, so a profile isn't requested while another screen covers this one. A
  // profile that is present is shown even if there is an error as well.
  const { data: user, error } = useLoad(api.getMyProfile, { when: useIsFocused() });
  // Undefined while the profile is missing or no change is pending, and then the usual hint is
  // shown. A pending address appears only in the hint: the line above keeps showing `email`.
  const newEmail = user?.pendingEmailChange?.newEmail;
  return (
    <Page title={t('profile.accountSettings.title')}>
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.body, { paddingBottom: bottom + spacing.xl }]}
      >
        <SectionTitle text={t('profile.accountSettings.loginTitle')} />
        <View style={styles.login}>
          <Ionicons name="mail-outline" size={21} color={colors.primary} />
          <View style={styles.texts}>
            <Text style={[styles.small, { color: colors.muted }]}>
              {t('profile.accountSettings.emailLabel')}
            </Text>
            {user || error !== undefined ? (
              <Text numberOfLines={1} style={[styles.email, { color: colors.text }]}>
                {user?.email || '—'}
              </Text>
            ) : (
              <ActivityIndicator size="small" color={colors.primary} style={styles.wait} />
            )}
            <Text style={[styles.small, { color: colors.muted }]}>
              {newEmail
                ? t('profile.accountSettings.pendingHint', { email: newEmail })
                : t('profile.accountSettings.emailHint')}
            </Text>
          </View>
        </View>
        <SectionTitle text={t('legal.title')} />
        <LegalDocuments />
        <SectionTitle text={t('profile.accountSettings.dangerTitle')} isDangerous />
        <Text style={[styles.small, styles.dangerHint, { color: colors.muted }]}>
          {t('profile.accountSettings.dangerHint')}
        </Text>
        <View style={[styles.danger, { borderColor: colors.danger }]}>
          <LinkRow
            icon="person-remove-outline"
            color={colors.danger}
            title={t('accountDeletion.rowTitle')}
            hint={t('accountDeletion.rowHint')}
            onPress={() => router.push('/profile/delete-account')}
          />
        </View>
      </ScrollView>
    </Page>
  );
}

/**
 * `wait` is as high as a line of `email`, 21, so the page doesn't jump when the address replaces
 * the spinner. `texts` takes the remaining width, which lets a long address be cut to one line.
 */
const styles = StyleSheet.create({
  body: { paddingHorizontal: 20 },
  login: { flexDirection: 'row', gap: spacing.md, paddingVertical: spacing.sm },
  texts: { flex: 1, gap: 2 },
  small: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 18 },
  email: { fontFamily: fonts.medium, fontSize: 15, lineHeight: 21 },
  wait: { alignSelf: 'flex-start', height: 21 },
  dangerHint: { marginBottom: spacing.sm },
  danger: { paddingHorizontal: spacing.md, borderRadius: radius.lg, borderWidth: 1 },
});
