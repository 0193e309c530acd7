import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '../icons';
import { fonts, spacing, useAppTheme } from '../theme';
import { hapticFeedback } from '../widgets';
import { PinDots } from './PinDots';
import { PinKey, pinKeyStyle } from './PinKey';
import { afterKey, biometricIconName, PIN_LENGTH } from './pin';

export type PinPadProps = {
  /** The digits typed so far. The caller stores them, and clears them for another try. */
  value: string;
  onChange: (digits: string) => void;
  onComplete: (pin: string) => void;
  error?: string;
  /** While the PIN is being checked: the keys are disabled. */
  busy?: boolean;
  /** Without it, the pad has no key for fingerprint or face. */
  onBiometric?: () => void;
  biometricIcon?: IconName;
};

const DIGITS = [...'123456789'];

export function PinPad({
  value,
  onChange,
  onComplete,
  error = '',
  busy = false,
  onBiometric,
  biometricIcon = biometricIconName(),
}: PinPadProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();

  const press = (key: string) => {
    hapticFeedback.light();
    const digits = afterKey(value, key);
    if (digits === null) return;
    onChange(digits);
    if (key !== 'delete' && digits.length === PIN_LENGTH) onComplete(digits);
  };

  const digit = (key: string) => (
    <PinKey
      key={key}
      label={key}
      typedAs={key}
      disabled={busy}
      background={colors.selectedSoft}
      onPress={() => press(key)}
    >
      <Text maxFontSizeMultiplier={1.3} style={[styles.digit, { color: colors.text }]}>
        {key}
      </Text>
    </PinKey>
  );

  return (
    <View style={styles.pad}>
      <PinDots count={value.length} error={error} />
      <View style={styles.status}>
        {busy ? (
          <ActivityIndicator size="small" color={colors.primary} />
        ) : (
          error !== '' && (
            <Text accessibilityLiveRegion="polite" style={[styles.error, { color: colors.danger }]}>
              {error}
            </Text>
          )
        )}
      </View>
      <View style={styles.keys}>
        {DIGITS.map(digit)}
        {onBiometric ? (
          <PinKey label={t('projectLock.useBiometric')} disabled={busy} onPress={onBiometric}>
            <Ionicons name={biometricIcon} size={30} color={colors.primary} />
          </PinKey>
        ) : (
          <View style={pinKeyStyle} />
        )}
        {digit('0')}
        <PinKey
          label={t('projectLock.delete')}
          typedAs="Backspace"
          disabled={busy}
          onPress={() => press('delete')}
        >
          <Ionicons name="backspace-outline" size={26} color={colors.text} />
        </PinKey>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  pad: { alignItems: 'center' },
  status: { minHeight: 40, justifyContent: 'center', paddingVertical: spacing.xs },
  error: { fontFamily: fonts.medium, fontSize: 13, lineHeight: 18, textAlign: 'center' },
  keys: {
    width: 264,
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-between',
    rowGap: 14,
  },
  digit: { fontFamily: fonts.medium, fontSize: 27 },
});
