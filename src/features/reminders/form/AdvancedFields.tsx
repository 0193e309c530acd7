/*
 * A section of the reminder form that stays folded until it is pressed, and then offers early
 * alerts, the kind of alert and whether snoozing is allowed. It keeps only its open state; the
 * settings live in the parent, which passes them as `values` and receives each edit through
 * `change`. The alarm fields appear only while the alert type is `alarm`.
 */
import { useState } from 'react';
import { Keyboard, Pressable, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { after } from '@/platform/clock';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { AlarmFields } from './AlarmFields';
import { Dropdown } from './Dropdown';
import { Hint } from './Field';
import type { FormValues } from './form-values';
import { PreAlerts } from './PreAlerts';
import { SwitchRow } from './SwitchRow';

type Props = {
  values: FormValues;
  /**
   * Takes only the fields that differ, such as `{ allowSnooze }`, so the parent has to merge them
   * into the rest.
   */
  change: (fields: Partial<FormValues>) => void;
  /**
   * Called with 120 on opening, never on closing.
   */
  scrollBy: (distance: number) => void;
};

/** Settings that most reminders leave as they are. */
export function AdvancedFields({ values, change, scrollBy }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // Folding removes the fields from the tree, but the chosen settings stay, as they are held in
  // `values`.
  const [isOpen, setIsOpen] = useState(false);

  const toggle = () => {
    Keyboard.dismiss();
    // `isOpen` keeps its old value for the rest of this call, so `!isOpen` below still means that
    // the section is opening. The scroll waits 100 ms, since the fields are added only by the
    // render that follows.
    setIsOpen(!isOpen);
    // Shows that something has opened below.
    if (!isOpen) after(100, () => scrollBy(120));
  };

  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('remindersPage.form.advanced')}
        aria-expanded={isOpen}
        onPress={toggle}
        style={[styles.toggle, { borderColor: colors.border }]}
      >
        <View style={styles.texts}>
          <Text style={[styles.title, { color: colors.text }]}>{t('remindersPage.form.advanced')}</Text>
          <Hint>{t('remindersPage.form.advancedHint')}</Hint>
        </View>
        <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={colors.muted} />
      </Pressable>
      {isOpen && (
        <>
          <PreAlerts values={values} change={change} />
          <Dropdown
            label={t('remindersPage.form.alertType')}
            icon="notifications-outline"
            value={values.alertType}
            options={(['notification', 'alarm'] as const).map((value) => ({
              value,
              label: t(`remindersPage.alertTypes.${value}`),
            }))}
            onChange={(alertType) => change({ alertType })}
          />
          {values.alertType === 'alarm' && <AlarmFields values={values} change={change} />}
          <SwitchRow
            label={t('remindersPage.form.allowSnooze')}
            hint={t('remindersPage.form.allowSnoozeHint')}
            value={values.allowSnooze}
            onChange={(allowSnooze) => change({ allowSnooze })}
          />
        </>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  toggle: {
    marginTop: spacing.xs,
    paddingTop: spacing.lg,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.bold, fontSize: 14.5 },
});
