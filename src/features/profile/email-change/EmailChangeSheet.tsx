import { StyleSheet, Text } from 'react-native';
import { useTranslation } from '@/i18n';
import { fonts, useAppTheme } from '@/ui/theme';
import { Button, TextField } from '@/ui/widgets';
import type { UserProfile } from '../overview/profile-store';
import { ProfileSheet } from '../parts/ProfileSheet';
import { CodeRequest } from './CodeRequest';
import { useEmailChange } from './useEmailChange';

type Props = {
  newEmail: string;
  profile: UserProfile;
  changes: Partial<UserProfile>;
  onSent: (changes: Partial<UserProfile> & { pendingEmail: string }) => void;
  onClose: () => void;
};

const CODE_LENGTH = 6;

export function EmailChangeSheet({ newEmail, profile, changes, onSent, onClose }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { email, hasPassword } = profile;
  const { proof, setProof, error, isSubmitting, code, sendEmailChangeCode, submitEmailChange } =
    useEmailChange({
      newEmail,
      hasPassword,
      changes,
      onSent,
    });
  const field = hasPassword
    ? ({
        label: t('profile.emailChange.passwordLabel'),
        secureTextEntry: true,
        autoComplete: 'current-password',
        autoFocus: true,
        maxLength: 128,
        returnKeyType: 'done',
        onSubmitEditing: submitEmailChange,
        onChangeText: setProof,
      } as const)
    : ({
        label: t('profile.emailChange.codeLabel'),
        keyboardType: 'number-pad',
        autoComplete: 'one-time-code',
        onChangeText: (text: string) => setProof(text.replace(/\D/g, '').slice(0, CODE_LENGTH)),
      } as const);
  return (
    <ProfileSheet
      title={t('profile.emailChange.title')}
      subtitle={t('profile.emailChange.subtitle', { email: newEmail })}
      closeLabel={t('profile.emailChange.cancel')}
      outsideLabel={t('profile.emailChange.cancel')}
      busy={isSubmitting}
      onClose={onClose}
    >
      <Text style={[styles.text, { color: colors.muted }]}>
        {t('profile.emailChange.explanation', { email })}
      </Text>
      <TextField
        {...field}
        placeholder={field.label}
        autoCapitalize="none"
        autoCorrect={false}
        editable={!isSubmitting}
        value={proof}
      />
      {!hasPassword && <CodeRequest email={email} state={code} onSend={sendEmailChangeCode} />}
      {error !== '' && (
        <Text
          accessibilityRole="alert"
          accessibilityLiveRegion="polite"
          style={[styles.text, { color: colors.danger }]}
        >
          {error}
        </Text>
      )}
      <Button
        label={t('profile.emailChange.submit')}
        icon="mail-outline"
        color={colors.primary}
        busy={isSubmitting}
        disabled={!proof.trim()}
        onPress={submitEmailChange}
      />
    </ProfileSheet>
  );
}

const styles = StyleSheet.create({
  text: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 19 },
});
