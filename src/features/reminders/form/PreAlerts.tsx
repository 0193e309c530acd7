/*
 * Shows the early alerts as a wrapping row of chips, each standing for a number of minutes before
 * the reminder. Preset chips are shown at all times, and custom offsets follow them as long as
 * they are in the list. Taps build a new list or a new `ownAlert` and send it up through `change`,
 * and the next render draws the result. The dashed chip opens a box for a custom length, whose
 * half-typed state also lives in the form values.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { normalizeLanguage, useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, onPrimary, spacing, useAppTheme } from '@/ui/theme';
import { CustomDuration } from './CustomDuration';
import { FieldLabel } from './Field';
import type { FormValues } from './form-values';
import { NO_DURATION, offsetLabel, PRE_ALERT_PRESETS, shortLabel, toggleOffset } from './offsets';

type Props = { values: FormValues; change: (fields: Partial<FormValues>) => void };

/** Chooses how long before its time the reminder alerts. There can be any number of alerts. */
export function PreAlerts({ values: { preAlerts: offsets, ownAlert }, change }: Props) {
  const { t, i18n } = useTranslation();
  // Offsets outside the presets get chips of their own. They come from this list alone, so one
  // that is taken out of it disappears, while a preset stays as an unchosen chip.
  const own = offsets.filter((offset) => !PRE_ALERT_PRESETS.includes(offset));
  const language = normalizeLanguage(i18n.language);
  // A custom offset is appended to the list, and its box is emptied and closed in the same
  // `change`, so it can't be counted again as still being typed.
  return (
    <View style={styles.box}>
      <FieldLabel label={t('remindersPage.form.preAlerts')} />
      <View style={styles.chips}>
        {[...PRE_ALERT_PRESETS, ...own].map((offset) => {
          const isChosen = offsets.includes(offset);
          const label = offsetLabel(t, offset);
          return (
            <Chip
              key={offset}
              label={label}
              text={shortLabel(language, offset) ?? label}
              icon={offset === 0 ? (isChosen ? 'notifications' : 'notifications-outline') : undefined}
              isChosen={isChosen}
              onPress={() => change({ preAlerts: toggleOffset(offsets, offset) })}
            />
          );
        })}
        <Chip
          label={t('remindersPage.form.custom')}
          icon={ownAlert.isOpen ? 'close' : 'add'}
          isDashed
          onPress={() => change({ ownAlert: { ...ownAlert, isOpen: !ownAlert.isOpen } })}
        />
      </View>
      {ownAlert.isOpen && (
        <CustomDuration
          duration={ownAlert}
          offsets={offsets}
          onType={(typed) => change({ ownAlert: { ...ownAlert, ...typed } })}
          onAdd={(offset) =>
            change({ preAlerts: [...offsets, offset], ownAlert: { isOpen: false, ...NO_DURATION } })
          }
        />
      )}
    </View>
  );
}

/**
 * An icon takes the place of `text`, so a chip with an icon needs no text. `label` is what a
 * screen reader reads.
 */
type ChipProps = {
  label: string;
  text?: string;
  icon?: IconName;
  isChosen?: boolean;
  isDashed?: boolean;
  onPress: () => void;
};

function Chip({ label, text, icon, isChosen = false, isDashed = false, onPress }: ChipProps) {
  const { colors } = useAppTheme();
  // Icon and text share this colour, which has to stay readable on the primary fill of a chosen
  // chip.
  const ink = isChosen ? onPrimary(colors) : colors.text;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={isChosen}
      onPress={onPress}
      style={[
        styles.chip,
        { borderColor: isChosen ? colors.primary : colors.border },
        { backgroundColor: isChosen ? colors.primary : colors.bg },
        isDashed && styles.dashed,
      ]}
    >
      {icon ? (
        <Ionicons name={icon} size={16} color={ink} />
      ) : (
        <Text style={[styles.text, { color: ink }]}>{text}</Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  box: { gap: spacing.sm },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: 6 },
  chip: {
    minWidth: 44,
    minHeight: 38,
    paddingHorizontal: 9,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 19,
  },
  dashed: { borderStyle: 'dashed' },
  text: { fontFamily: fonts.semibold, fontSize: 12.5 },
});
