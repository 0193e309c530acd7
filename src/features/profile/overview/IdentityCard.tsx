import { StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import type { AvatarUser } from '@/ui/widgets';
import { phoneDisplay } from '../phone/phone-number';
import { PhotoButton } from '../photo/PhotoButton';
import type { ProfilePhoto } from '../photo/useProfilePhoto';
import type { UserProfile } from './profile-store';

type Props = { profile: UserProfile | null; canEdit: boolean; avatarUser: AvatarUser; photo: ProfilePhoto };

/** Who is signed in. */
export function IdentityCard({ profile, canEdit, avatarUser, photo }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const muted = [styles.line, { color: colors.muted }];
  return (
    <View style={styles.card}>
      <PhotoButton user={avatarUser} hasPhoto={!!profile?.avatarUrl} disabled={!canEdit} photo={photo} />
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
          {profile?.fullName || t('profile.unnamedUser')}
        </Text>
        <Text numberOfLines={1} style={muted}>
          {profile?.email}
        </Text>
        {!!profile?.pendingEmail && (
          <Text numberOfLines={2} style={[styles.line, { color: colors.warning }]}>
            {t('profile.emailChange.pending', { email: profile.pendingEmail })}
          </Text>
        )}
        {!!profile?.phone && (
          <Text numberOfLines={1} style={muted}>
            {phoneDisplay(profile.phone)}
          </Text>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg, paddingVertical: spacing.sm },
  texts: { flex: 1, gap: 2 },
  name: { fontFamily: fonts.bold, fontSize: 19, lineHeight: 25 },
  line: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 19 },
});
