import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { Ionicons } from '../icons';
import { Sheet } from '../sheet';
import { spacing, useAppTheme } from '../theme';

type Props = { visible: boolean; onClose: () => void; children: ReactNode };

/** The frame of both PIN sheets. A touch beside it doesn't close it: what was typed would be lost. */
export function PinSheet({ visible, onClose, children }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  return (
    <Sheet visible={visible} animation="slide" closesOutside={false} onClose={onClose}>
      <ScrollView
        bounces={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.body, { paddingBottom: bottom + spacing.lg }]}
      >
        {children}
      </ScrollView>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('projectLock.cancel')}
        hitSlop={10}
        onPress={onClose}
        style={styles.close}
      >
        <Ionicons name="close" size={24} color={colors.muted} />
      </Pressable>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { alignItems: 'center', paddingTop: spacing.xl, paddingHorizontal: spacing.xl },
  close: {
    position: 'absolute',
    top: spacing.md,
    right: spacing.md,
    width: 32,
    height: 32,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
