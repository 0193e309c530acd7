import { type ReactNode, useEffect } from 'react';
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { Modal, sheetShape } from '@/ui/modal';
import { fonts, spacing, useAppTheme } from '@/ui/theme';

type Props = { visible: boolean; onClose: () => void; children: ReactNode };

const SHARE_OF_SCREEN = 0.78;

/** The frame of the picker, which rises from the lower edge. */
export function PickerFrame({ visible, onClose, children }: Props) {
  const { colors } = useAppTheme();
  return (
    <Modal visible={visible} animationType="none" onRequestClose={onClose}>
      <View style={[styles.backdrop, { backgroundColor: colors.backdrop }]}>
        <Pressable style={StyleSheet.absoluteFill} onPress={onClose} accessible={false} focusable={false} />
        <Panel onClose={onClose}>{children}</Panel>
      </View>
    </Modal>
  );
}

function Panel({ onClose, children }: Omit<Props, 'visible'>) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const height = useWindowDimensions().height * SHARE_OF_SCREEN;
  const offset = useSharedValue(height);
  useEffect(() => offset.set(withTiming(0, { duration: 250 })), [offset]);
  const rising = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  return (
    <Animated.View
      accessibilityViewIsModal
      style={[styles.panel, { height, paddingBottom: bottom, backgroundColor: colors.surface }, rising]}
    >
      <View style={styles.header}>
        <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
          {t('taskLinks.picker.title')}
        </Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('taskLinks.accessibility.closePicker')}
          hitSlop={8}
          onPress={onClose}
          style={[styles.close, { backgroundColor: colors.surfaceSoft }]}
        >
          <Ionicons name="close" size={19} color={colors.text} />
        </Pressable>
      </View>
      {children}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'flex-end' },
  panel: { ...sheetShape, paddingHorizontal: spacing.lg },
  header: { paddingVertical: spacing.lg, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 18, lineHeight: 24 },
  close: { width: 32, height: 32, borderRadius: 16, alignItems: 'center', justifyContent: 'center' },
});
