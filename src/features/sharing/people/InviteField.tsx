import { StyleSheet, TextInput, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { IconButton } from '../look/IconButton';

export type InviteFieldProps = {
  email: string;
  isBusy: boolean;
  isSending: boolean;
  setEmail: (email: string) => void;
  send: () => void;
};

type Props = InviteFieldProps & {
  /** A second field for the same text. Only its button sends, an empty text too: `send` says what is missing. */
  isRepeated?: boolean;
};

/** An address to share with. */
export function InviteField({ email, isBusy, isSending, setEmail, send, isRepeated = false }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={[styles.field, { backgroundColor: colors.surface, borderColor: colors.border }]}>
      <TextInput
        accessibilityLabel={t('resourceShare.emailTitle')}
        placeholder={t('resourceShare.emailTitle')}
        placeholderTextColor={colors.subtleText}
        value={email}
        onChangeText={setEmail}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType={isRepeated ? undefined : 'send'}
        submitBehavior="submit"
        onSubmitEditing={isRepeated ? undefined : send}
        style={[styles.input, { color: colors.text }]}
      />
      <IconButton
        icon="paper-plane-outline"
        label={t('resourceShare.accessibility.sendInvite')}
        busy={isSending}
        disabled={isBusy || (!isRepeated && !email.trim())}
        onPress={send}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 48,
    paddingLeft: spacing.md,
    paddingRight: 6,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderWidth: 1,
    borderRadius: radius.lg,
  },
  input: { flex: 1, minHeight: 44, fontFamily: fonts.regular, fontSize: 15 },
});
