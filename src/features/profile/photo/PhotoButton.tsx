import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { onPrimary, useAppTheme } from '@/ui/theme';
import { type AvatarUser, UserAvatar } from '@/ui/widgets';
import type { ProfilePhoto } from './useProfilePhoto';

type Props = { user: AvatarUser; hasPhoto: boolean; disabled: boolean; photo: ProfilePhoto };

/** The photo, with the camera on its corner. */
export function PhotoButton({ user, hasPhoto, disabled, photo }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const isOff = disabled || photo.isBusy;
  const choose = () => void photo.chooseAvatar();
  return (
    <View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t(`profile.accessibility.${hasPhoto ? 'enlargePhoto' : 'addPhoto'}`)}
        disabled={isOff}
        onPress={hasPhoto ? photo.openPreview : choose}
      >
        <UserAvatar user={user} size={76} />
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('profile.accessibility.changePhoto')}
        disabled={isOff}
        hitSlop={6}
        onPress={choose}
        style={[styles.badge, { backgroundColor: colors.primary, borderColor: colors.bg }]}
      >
        {photo.isBusy ? (
          <ActivityIndicator size="small" color={onPrimary(colors)} style={styles.spinner} />
        ) : (
          <Ionicons name="camera" size={14} color={onPrimary(colors)} />
        )}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    right: -6,
    bottom: -6,
    width: 28,
    height: 28,
    borderRadius: 14,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  spinner: { transform: [{ scale: 0.7 }] },
});
