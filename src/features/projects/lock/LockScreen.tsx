import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { ProjectLockSnapshot } from '@/data/project-lock';
import { useTranslation } from '@/i18n';
import { ForgotLink, LockBadge, PinPad, PinSetupModal } from '@/ui/project-lock';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { BackButton } from './BackButton';
import { useUnlock } from './useUnlock';

export type LockScreenProps = { projectId: string; title: string; snapshot: ProjectLockSnapshot };

/** Asks for the PIN, or for a finger or face, before the project is shown. */
export function LockScreen({ projectId, title, snapshot }: LockScreenProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const insets = useSafeAreaInsets();
  const { pad, unlock } = useUnlock(projectId, snapshot);
  const [isResetting, setIsResetting] = useState(false);
  return (
    <View
      style={[
        styles.screen,
        { backgroundColor: colors.bg, paddingTop: insets.top, paddingBottom: insets.bottom },
      ]}
    >
      <BackButton />
      <ScrollView contentContainerStyle={styles.middle} bounces={false} keyboardShouldPersistTaps="handled">
        <LockBadge />
        {title !== '' && (
          <Text accessibilityRole="header" numberOfLines={2} style={[styles.title, { color: colors.text }]}>
            {title}
          </Text>
        )}
        <Text style={[styles.hint, { color: colors.muted }]}>{t('projectLock.enterPin')}</Text>
        <PinPad {...pad} />
        <ForgotLink onPress={() => setIsResetting(true)} />
      </ScrollView>
      <PinSetupModal
        mode="reset"
        visible={isResetting}
        onClose={() => setIsResetting(false)}
        onDone={(_pin, visit) => {
          setIsResetting(false);
          unlock(visit);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  middle: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.xl,
    paddingBottom: spacing.lg,
  },
  title: { marginTop: spacing.md, fontFamily: fonts.bold, fontSize: 19, textAlign: 'center' },
  hint: {
    marginTop: 6,
    fontFamily: fonts.regular,
    fontSize: 14,
    textAlign: 'center',
  },
});
