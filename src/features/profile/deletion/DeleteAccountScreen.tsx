import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { type TextKey, useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Button, TextField } from '@/ui/widgets';
import { Page } from '../parts/Page';
import { Blockers } from './Blockers';
import { Bullet } from './Bullet';
import { useAccountDeletion } from './useAccountDeletion';

/** Explains what is deleted with the account, and deletes it after the user has confirmed who they are. */
export function DeleteAccountScreen() {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const { bottom } = useSafeAreaInsets();
  const deletion = useAccountDeletion();
  const { status, isLoading, days, error, isSubmitting, maySubmit, confirmDelete } = deletion;
  const blockers = status?.blockers ?? [];
  const soloWorkspaces = status?.soloWorkspaces ?? [];
  const list = (key: 'accountDeletion.what' | 'accountDeletion.keep') => t(key, { returnObjects: true });
  const heading = (key: TextKey) => (
    <Text accessibilityRole="header" style={[styles.heading, { color: colors.text }]}>
      {t(key)}
    </Text>
  );
  return (
    <Page title={t('accountDeletion.title')}>
      {isLoading && !status ? (
        <ActivityIndicator size="large" color={colors.primary} style={styles.wait} />
      ) : (
        <KeyboardAwareScrollView
          bottomOffset={24}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.body, { paddingBottom: bottom + spacing.xl }]}
        >
          <View style={[styles.tile, { backgroundColor: isDark ? '#382326' : '#FDF0F1' }]}>
            <Ionicons name="warning-outline" size={26} color={colors.danger} />
          </View>
          <Text style={[styles.intro, { color: colors.text }]}>{t('accountDeletion.intro', { days })}</Text>
          {heading('accountDeletion.whatTitle')}
          {list('accountDeletion.what').map((text) => (
            <Bullet key={text} text={text} icon="close-circle-outline" color={colors.danger} />
          ))}
          {heading('accountDeletion.keepTitle')}
          {list('accountDeletion.keep').map((text) => (
            <Bullet key={text} text={text} icon="checkmark-circle-outline" color={colors.success} />
          ))}
          {blockers.length > 0 && <Blockers blockers={blockers} />}
          {soloWorkspaces.length > 0 && heading('accountDeletion.soloTitle')}
          {soloWorkspaces.map(({ workspaceId, name }) => (
            <Bullet key={workspaceId} text={name} icon="business-outline" color={colors.muted} />
          ))}
          {status?.canDelete && <Confirmation deletion={deletion} />}
          {error !== '' && (
            <Text
              accessibilityRole="alert"
              accessibilityLiveRegion="polite"
              style={[styles.error, { color: colors.danger }]}
            >
              {error}
            </Text>
          )}
          <View style={styles.button}>
            <Button
              label={t('accountDeletion.action')}
              color={colors.danger}
              busy={isSubmitting}
              disabled={!maySubmit}
              onPress={confirmDelete}
            />
          </View>
        </KeyboardAwareScrollView>
      )}
    </Page>
  );
}

/** Asks for the password. If the account has none, the user types its e-mail address instead. */
function Confirmation({ deletion }: { deletion: ReturnType<typeof useAccountDeletion> }) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { needsPassword, email, typed, type, isSubmitting } = deletion;
  const label = needsPassword ? t('accountDeletion.password') : t('accountDeletion.confirmEmail', { email });
  return (
    <View style={styles.confirmation}>
      <Text style={[styles.label, { color: colors.text }]}>{label}</Text>
      <TextField
        label={label}
        value={typed}
        onChangeText={type}
        editable={!isSubmitting}
        secureTextEntry={needsPassword}
        keyboardType={needsPassword ? 'default' : 'email-address'}
        autoComplete={needsPassword ? 'current-password' : 'off'}
        placeholder={needsPassword ? '••••••••' : email}
        autoCapitalize="none"
        autoCorrect={false}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  wait: { flex: 1 },
  body: { gap: spacing.sm, padding: 20 },
  tile: {
    width: 48,
    height: 48,
    borderRadius: radius.lg,
    alignItems: 'center',
    justifyContent: 'center',
  },
  intro: { marginTop: spacing.xs, fontFamily: fonts.medium, fontSize: 15, lineHeight: 23 },
  heading: { marginTop: spacing.md, fontFamily: fonts.bold, fontSize: 15, lineHeight: 21 },
  confirmation: { gap: 6, marginTop: spacing.md },
  label: { fontFamily: fonts.semibold, fontSize: 14, lineHeight: 20 },
  error: { fontFamily: fonts.medium, fontSize: 13, lineHeight: 19 },
  button: { flexDirection: 'row', marginTop: spacing.md },
});
