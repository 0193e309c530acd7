/*
 * Lets the user type days, hours and minutes, and adds them up to one early alert. The typed texts
 * belong to the parent: each keystroke goes out through `onType` and comes back in `duration`. The
 * button hands the total to `onAdd`, unless it is zero or exists already.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useAppToast } from '@/ui/feedback';
import { radius, spacing, useAppTheme } from '@/ui/theme';
import { Field } from './Field';
import { type Duration, minutesOf, offsetLabel } from './offsets';
import { SheetAction } from './SheetAction';

type Props = {
  duration: Duration;
  /** The early alerts that exist already. */
  offsets: number[];
  /**
   * Receives one unit at a time, with all but its digits removed: "1a5" arrives as "15", and a
   * cleared field as an empty text.
   */
  onType: (typed: Partial<Duration>) => void;
  onAdd: (offset: number) => void;
};

/** An early alert of any length. */
export function CustomDuration({ duration, offsets, onType, onAdd }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const showToast = useAppToast();

  const addCustomOffset = () => {
    // The single total is what gets compared, so the way it was split over the three fields
    // doesn't matter.
    const total = minutesOf(duration);
    // `reason` picks both texts of the toast: the title under its own key, the body under that key
    // with `Body` added.
    const refuse = (reason: 'durationRequired' | 'alreadyAdded', values = {}) =>
      showToast(t(`remindersPage.toasts.${reason}`), t(`remindersPage.toasts.${reason}Body`, values), {
        icon: 'alert-circle-outline',
      });
    if (total === 0) refuse('durationRequired');
    else if (offsets.includes(total)) refuse('alreadyAdded', { label: offsetLabel(t, total) });
    else onAdd(total);
  };

  return (
    <View style={[styles.box, { backgroundColor: colors.bg, borderColor: colors.border }]}>
      <View style={styles.fields}>
        {(['days', 'hours', 'minutes'] as const).map((unit) => (
          <Field
            key={unit}
            label={t(`remindersPage.form.${unit}`)}
            value={duration[unit]}
            placeholder="0"
            maxLength={3}
            keyboardType="number-pad"
            inputMode="numeric"
            style={styles.number}
            onChangeText={(text) => onType({ [unit]: text.replace(/\D/g, '') })}
          />
        ))}
      </View>
      <SheetAction label={t('remindersPage.form.addPreAlert')} icon="add" onPress={addCustomOffset} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { padding: spacing.md, gap: spacing.md, borderWidth: 1, borderRadius: radius.md },
  fields: { flexDirection: 'row', gap: spacing.sm },
  number: { width: '100%', textAlign: 'center' },
});
