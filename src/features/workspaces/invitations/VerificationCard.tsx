import { StyleSheet, Text, View } from 'react-native';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button } from '@/ui/widgets';
import { VERIFICATION_KEY } from './useVerification';

/** Asks the user to verify their address. `busy` is the key of the action that is running on the page. */
export function VerificationCard({ busy, onSend }: { busy: string; onSend: () => void }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.card, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      <Text accessibilityRole="header" style={[styles.title, { color: colors.text }]}>
        E-posta doğrulaması gerekli
      </Text>
      <Text style={[styles.text, { color: colors.muted }]}>
        Kaynak paylaşım davetlerini görmek için e-posta adresinizi doğrulayın.
      </Text>
      <Button
        label="Gönder"
        color={colors.primary}
        busy={busy === VERIFICATION_KEY}
        disabled={busy !== '' && busy !== VERIFICATION_KEY}
        onPress={onSend}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    marginTop: spacing.md,
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: radius.lg,
    borderWidth: 1,
  },
  title: { fontFamily: fonts.bold, fontSize: 16, lineHeight: 22 },
  text: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 20 },
});
