/*
 * Holds the small building blocks of the form: a label with an optional mark, a section heading, a
 * hint line and a text input. The input draws its label through `FieldLabel`, and on focus passes
 * its wrapper to the `KeepInView` context, which scrolls the form if the field would be covered.
 * None of them keeps a value; text and change handlers come from the parent as ordinary input
 * props.
 */
import { useRef } from 'react';
import { type HostInstance, StyleSheet, Text, TextInput, type TextInputProps, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { useEnsureVisible } from './keep-in-view';

type LabelProps = { label: string; isOptional?: boolean };

export function FieldLabel({ label, isOptional = false }: LabelProps) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <View style={styles.labelRow}>
      <Text style={[styles.label, { color: colors.text }]}>{label}</Text>
      {isOptional && (
        <Text style={[styles.optional, { color: colors.muted }]}>{t('remindersPage.form.optional')}</Text>
      )}
    </View>
  );
}

export function SectionTitle({ icon, title }: { icon: IconName; title: string }) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.section, { borderColor: colors.border }]}>
      <Ionicons name={icon} size={17} color={colors.primary} />
      <Text accessibilityRole="header" style={[styles.sectionTitle, { color: colors.text }]}>
        {title}
      </Text>
    </View>
  );
}

export function Hint({ children }: { children: string }) {
  const { colors } = useAppTheme();
  return <Text style={[styles.hint, { color: colors.muted }]}>{children}</Text>;
}

/**
 * Takes what a `TextInput` takes, such as `maxLength` or `multiline`, plus the label's props,
 * which are taken out before the rest goes to the input.
 */
type Props = TextInputProps & LabelProps;

/** A text field that scrolls into view when it gets the focus. */
export function Field({ label, isOptional, style, ...input }: Props) {
  const { colors } = useAppTheme();
  // Points at the wrapper, not the input. The wrapper isn't collapsable, because Android may
  // otherwise flatten a plain view away and leave nothing to measure.
  const field = useRef<HostInstance>(null);
  const ensureVisible = useEnsureVisible();
  // The caller's props are spread last and win over the defaults: an `onFocus` passed in would
  // replace the scrolling. `style` is taken out beforehand so that it adds to the base style
  // instead of replacing it.
  return (
    <View style={styles.field}>
      <FieldLabel label={label} isOptional={isOptional} />
      <View ref={field} collapsable={false}>
        <TextInput
          accessibilityLabel={label}
          placeholderTextColor={colors.subtleText}
          onFocus={() => ensureVisible(field.current)}
          style={[
            styles.input,
            { color: colors.text, backgroundColor: colors.bg, borderColor: colors.border },
            style,
          ]}
          {...input}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  labelRow: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.sm },
  label: { flexShrink: 1, fontFamily: fonts.semibold, fontSize: 12.5 },
  optional: { fontFamily: fonts.regular, fontSize: 11.5 },
  section: {
    marginTop: spacing.xs,
    paddingTop: spacing.lg,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  sectionTitle: { fontFamily: fonts.bold, fontSize: 14.5 },
  hint: { fontFamily: fonts.regular, fontSize: 11.5, lineHeight: 16 },
  field: { flexGrow: 1, flexShrink: 1, gap: 6 },
  input: {
    minHeight: 46,
    paddingHorizontal: spacing.md,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: radius.md,
    fontFamily: fonts.regular,
    fontSize: 14.5,
  },
});
