import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';
import { setBiometricEnabled } from '@/data/project-lock';
import { normalizeLanguage, upperIn, useTranslation } from '@/i18n';
import { useAppAlert } from '@/ui/feedback';
import { biometricIconName, useProjectLock } from '@/ui/project-lock';
import { fonts, useAppTheme } from '@/ui/theme';
import { Toggle } from '@/ui/widgets';
import { PinSheets, type PinTask } from './PinSheets';
import { PreferenceRow } from './PreferenceRow';

/** The PIN of locked projects, and whether biometrics can replace it. */
export function ProjectLockSection() {
  const { t, i18n } = useTranslation();
  const { colors } = useAppTheme();
  const showAlert = useAppAlert();
  const { loaded, hasPin, lockedIds, biometricEnabled, biometricAvailable } = useProjectLock();
  const [task, setTask] = useState<PinTask | null>(null);
  const removeHint = t('projectLock.removePinHint', { count: lockedIds.size });

  const toggleBiometric = async (on: boolean) => {
    const prompt = t('projectLock.biometricEnablePrompt');
    if (await setBiometricEnabled(on, prompt, t('projectLock.cancel'))) return;
    showAlert(t('projectLock.biometricTitle'), t('projectLock.errors.biometricFailed'));
  };
  const biometricHint = !hasPin
    ? 'biometricNeedsPin'
    : biometricAvailable
      ? 'biometricHint'
      : 'biometricUnavailable';

  return (
    <>
      <Text accessibilityRole="header" style={[styles.title, { color: colors.muted }]}>
        {upperIn(normalizeLanguage(i18n.language), t('projectLock.settingsTitle'))}
      </Text>
      <Text style={[styles.hint, { color: colors.muted }]}>{t('projectLock.settingsHint')}</Text>
      <PreferenceRow
        icon="keypad-outline"
        title={t(`projectLock.${hasPin ? 'changePin' : 'createPin'}`)}
        hint={t(`projectLock.${hasPin ? 'pinSetHint' : 'pinNotSetHint'}`)}
        leadsOn
        disabled={!loaded}
        onPress={() => setTask(hasPin ? 'change' : 'create')}
      />
      <PreferenceRow
        icon={biometricIconName()}
        title={t('projectLock.biometricTitle')}
        hint={t(`projectLock.${biometricHint}`)}
      >
        <Toggle
          label={t('projectLock.biometricTitle')}
          value={hasPin && biometricAvailable && biometricEnabled}
          disabled={!hasPin || !biometricAvailable}
          onChange={(on) => void toggleBiometric(on)}
        />
      </PreferenceRow>
      {hasPin && (
        <PreferenceRow
          icon="lock-open-outline"
          title={t('projectLock.removePin')}
          hint={removeHint}
          isDangerous
          isLast
          onPress={() => setTask('remove')}
        />
      )}
      <PinSheets task={task} removeHint={removeHint} onChange={setTask} />
    </>
  );
}

const styles = StyleSheet.create({
  title: { marginTop: 28, fontFamily: fonts.bold, fontSize: 13, lineHeight: 18, letterSpacing: 0.4 },
  hint: { marginTop: 4, fontFamily: fonts.regular, fontSize: 12, lineHeight: 18 },
});
