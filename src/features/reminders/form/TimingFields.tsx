/*
 * Draws the part of the form that says when a reminder is due. `timingMode` decides what is shown:
 * an absolute reminder gets date and time fields, a repeat rule and, if it repeats, an interval,
 * while one tied to a source gets an offset and a hint. Nothing is kept here; choices go up as
 * partial updates through `change`, and `onPick` asks the parent to open a picker, whose result
 * comes back in `values.at`.
 */
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import type { ReminderRequest } from '../ReminderProvider';
import { DateTimeField } from './DateTimeField';
import { Dropdown } from './Dropdown';
import { Field, Hint, SectionTitle } from './Field';
import { canFollowSource, type FormValues, REMINDER_FREQUENCIES } from './form-values';
import { offsetLabel, RELATIVE_OFFSETS } from './offsets';

type Props = {
  values: FormValues;
  source: ReminderRequest['source'];
  change: (fields: Partial<FormValues>) => void;
  onPick: (picker: 'date' | 'time') => void;
};

/** When the reminder is due: at a time of its own, or some time before a task's date. */
export function TimingFields({ values, source, change, onPick }: Props) {
  const { t } = useTranslation();
  // The mode can be switched only for a source that can be followed, a task or subtask.
  // `initialValues` starts any other request as 'absolute'.
  const isAbsolute = values.timingMode === 'absolute';
  // Switching to the relative mode also resets `frequency` to 'once', as the repeat fields
  // disappear with it, so switching back starts without a repeat. The interval keeps digits only:
  // "1a2" becomes "12". It may be empty while typing, and a save then counts it as 1.
  return (
    <>
      <SectionTitle icon="time-outline" title={t('remindersPage.form.timing')} />
      {canFollowSource(source) && (
        <Dropdown
          label={t('remindersPage.form.timingType')}
          value={values.timingMode}
          options={[
            { value: 'absolute', label: t('remindersPage.form.absolute') },
            { value: 'sourceRelative', label: t('remindersPage.form.relative') },
          ]}
          onChange={(timingMode) =>
            change(timingMode === 'absolute' ? { timingMode } : { timingMode, frequency: 'once' })
          }
        />
      )}
      {isAbsolute ? (
        <View style={styles.pair}>
          <DateTimeField kind="date" value={values.at} onPress={() => onPick('date')} />
          <DateTimeField kind="time" value={values.at} onPress={() => onPick('time')} />
        </View>
      ) : (
        <>
          <Dropdown
            label={t('remindersPage.form.whenRelative')}
            value={values.relativeOffset}
            options={RELATIVE_OFFSETS.map((value) => ({ value, label: offsetLabel(t, value) }))}
            onChange={(relativeOffset) => change({ relativeOffset })}
          />
          <Hint>{t('remindersPage.form.relativeHint')}</Hint>
        </>
      )}
      {isAbsolute && (
        <Dropdown
          label={t('remindersPage.form.repeat')}
          icon="repeat"
          value={values.frequency}
          options={REMINDER_FREQUENCIES.map((value) => ({
            value,
            label: t(`remindersPage.repeats.${value}`),
          }))}
          onChange={(frequency) => change({ frequency })}
        />
      )}
      {isAbsolute && values.frequency !== 'once' && (
        <View style={styles.interval}>
          <Field
            label={t('remindersPage.form.interval')}
            value={values.interval}
            placeholder="1"
            keyboardType="number-pad"
            inputMode="numeric"
            onChangeText={(text) => change({ interval: text.replace(/\D/g, '') })}
          />
          <Hint>{t('remindersPage.form.intervalHint')}</Hint>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  pair: { flexDirection: 'row', gap: 10 },
  interval: { gap: 6 },
});
