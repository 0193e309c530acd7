import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { Modal, Outside } from '@/ui/modal';
import { fonts, spacing } from '@/ui/theme';
import { type AvatarUser, UserAvatar } from '@/ui/widgets';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import type { ProfilePhoto } from './useProfilePhoto';

const WHITE = '#ffffff';
const LIGHT_RED = '#FF8A8A';

type Props = { user: AvatarUser; photo: ProfilePhoto };

export function PhotoPreview({ user, photo }: Props) {
  const { t } = useTranslation();
  const { top } = useSafeAreaInsets();
  return (
    <Modal animationType="fade" onRequestClose={photo.closePreview}>
      <View style={styles.page}>
        <Outside label={t('profile.accessibility.closePhotoPreview')} onPress={photo.closePreview} />
        <HeaderButton
          icon="close"
          iconSize={26}
          size={42}
          color={WHITE}
          label={t('profile.actions.close')}
          onPress={photo.closePreview}
          style={{ position: 'absolute', top: top + spacing.sm, right: spacing.md }}
        />
        <UserAvatar user={user} size={240} />
        <View style={styles.actions}>
          <Action
            icon="camera-outline"
            text={t('profile.accessibility.changePhoto')}
            label={t('profile.accessibility.changePhoto')}
            color={WHITE}
            onPress={() => {
              photo.closePreview();
              void photo.chooseAvatar();
            }}
          />
          <Action
            icon="trash-outline"
            text={t('profile.actions.deletePhoto')}
            label={t('profile.accessibility.deletePhoto')}
            color={LIGHT_RED}
            busy={photo.isBusy}
            onPress={() => void photo.removeAvatar()}
          />
        </View>
      </View>
    </Modal>
  );
}

type ActionProps = {
  icon: IconName;
  text: string;
  label: string;
  color: string;
  busy?: boolean;
  onPress: () => void;
};

function Action({ icon, text, label, color, busy = false, onPress }: ActionProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={busy}
      onPress={onPress}
      style={({ pressed }) => [styles.action, pressed && styles.pressed]}
    >
      {busy ? (
        <ActivityIndicator size="small" color={color} />
      ) : (
        <Ionicons name={icon} size={22} color={color} />
      )}
      <Text style={[styles.text, { color }]}>{text}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xl,
    backgroundColor: 'rgba(0,0,0,0.85)',
  },
  actions: { flexDirection: 'row', alignItems: 'flex-start', paddingHorizontal: spacing.lg, gap: spacing.lg },
  action: { width: 140, alignItems: 'center', gap: spacing.xs, paddingVertical: spacing.sm },
  pressed: { opacity: 0.6 },
  text: { fontFamily: fonts.medium, fontSize: 13, lineHeight: 18, textAlign: 'center' },
});
