import { Pressable, StyleSheet, Text, useWindowDimensions } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { Modal, Outside } from '@/ui/modal';
import { fonts, radius, useAppTheme } from '@/ui/theme';

type Props = {
  anchor: { x: number; y: number };
  fade: SharedValue<number>;
  /** No more pictures can be attached. */
  isFull: boolean;
  onPickFile: () => void;
  onPickImage: () => void;
  onTakePhoto: () => void;
  onClose: () => void;
};

/** What can be attached, above the paper clip button. */
export function AttachMenu({ anchor, fade, isFull, onClose, ...choices }: Props) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const style = useAnimatedStyle(() => ({
    opacity: fade.get(),
    transform: [{ scale: 0.82 + 0.18 * fade.get() }],
  }));
  const { onPickFile, onPickImage, onTakePhoto } = choices;
  return (
    <Modal animationType="none" onRequestClose={onClose}>
      <Outside label={t('chatInput.closeAttachments')} onPress={onClose} />
      <Animated.View style={[styles.menu, { left: anchor.x, bottom: height - anchor.y + 24 }, style]}>
        <Item
          icon="document-outline"
          text={t('chatInput.document')}
          label={t('chatInput.addDocument')}
          onPress={onPickFile}
        />
        <Item
          icon="images-outline"
          text={t('chatInput.photos')}
          label={t('chatInput.addPhoto')}
          disabled={isFull}
          onPress={onPickImage}
        />
        <Item
          icon="camera-outline"
          text={t('chatInput.camera')}
          label={t('chatInput.camera')}
          disabled={isFull}
          onPress={onTakePhoto}
        />
      </Animated.View>
    </Modal>
  );
}

type ItemProps = { icon: IconName; text: string; label: string; disabled?: boolean; onPress: () => void };

function Item({ icon, text, label, disabled = false, onPress }: ItemProps) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.item,
        { backgroundColor: pressed ? colors.surfaceSoft : colors.card, borderColor: colors.border },
      ]}
    >
      <Ionicons name={icon} size={21} color={disabled ? colors.subtleText : colors.text} />
      <Text numberOfLines={1} style={[styles.text, { color: disabled ? colors.subtleText : colors.text }]}>
        {text}
      </Text>
      <Ionicons name="chevron-forward" size={16} color={colors.subtleText} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  menu: { position: 'absolute', width: 178, gap: 9, transformOrigin: 'bottom left' },
  item: {
    height: 52,
    paddingHorizontal: 14,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 11,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.lg,
    boxShadow: '0 3px 10px rgba(0, 0, 0, 0.12)',
  },
  text: { flex: 1, fontFamily: fonts.medium, fontSize: 14, lineHeight: 19 },
});
