/*
 * Renders a labelled trigger that shows the chosen option's label and, while open, a scrolling
 * list of limited height under it. The chosen value belongs to the parent: a tap on an option
 * reports it through `onChange` and closes the list, and the trigger shows it once the parent
 * passes it back as `value`. Only the open state is kept here. Opening also asks the surrounding
 * `KeepInView` to scroll, so that the list isn't left below the sheet's edge.
 */
import { useRef, useState } from 'react';
import { type HostInstance, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { FieldLabel } from './Field';
import { useEnsureVisible } from './keep-in-view';

export type DropdownOption<T> = { value: T; label: string };

type Props<T> = {
  label: string;
  value: T;
  options: DropdownOption<T>[];
  icon?: IconName;
  onChange: (value: T) => void;
};

/**
 * Wait before measuring after a tap. The list is mounted by the render that follows, so a
 * measurement made at once would still give the closed height.
 */
const OPENED_MS = 80;

/** Picks one value from a list that opens right under it. */
export function Dropdown<T extends string | number>(props: Props<T>) {
  const { label, value, options, icon = 'options-outline', onChange } = props;
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const [isOpen, setIsOpen] = useState(false);
  // Wraps label, trigger and list, so its measured height grows with the list.
  const box = useRef<HostInstance>(null);
  const ensureVisible = useEnsureVisible();
  // Compared as text, so the number -60 matches the string '-60'. Two options whose values read
  // the same would both be marked.
  const isChosen = (option: DropdownOption<T>) => String(option.value) === String(value);
  // A value that matches no option shows the "select" text instead of a blank trigger.
  const text = options.find(isChosen)?.label ?? t('remindersPage.form.select');

  const toggle = () => {
    setIsOpen(!isOpen);
    // `isOpen` still holds the state before the tap, so this runs on opening only.
    if (!isOpen) ensureVisible(box.current, OPENED_MS);
  };

  return (
    <View ref={box} collapsable={false} style={styles.box}>
      <FieldLabel label={label} />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${label}: ${text}`}
        aria-expanded={isOpen}
        onPress={toggle}
        style={[
          styles.trigger,
          { backgroundColor: colors.bg, borderColor: isOpen ? colors.primary : colors.border },
        ]}
      >
        <Ionicons name={icon} size={17} color={colors.muted} />
        <Text numberOfLines={1} style={[styles.text, { color: colors.text }]}>
          {text}
        </Text>
        <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={16} color={colors.muted} />
      </Pressable>
      {isOpen && (
        <ScrollView
          nestedScrollEnabled
          keyboardShouldPersistTaps="handled"
          style={[styles.list, { backgroundColor: colors.surface, borderColor: colors.border }]}
        >
          {options.map((option) => (
            <Pressable
              key={option.value}
              accessibilityRole="button"
              aria-selected={isChosen(option)}
              onPress={() => {
                onChange(option.value);
                setIsOpen(false);
              }}
              style={({ pressed }) => [styles.option, pressed && { backgroundColor: colors.selectedSoft }]}
            >
              <Text style={[styles.text, { color: colors.text }, isChosen(option) && styles.chosen]}>
                {option.label}
              </Text>
              {isChosen(option) && <Ionicons name="checkmark" size={17} color={colors.primary} />}
            </Pressable>
          ))}
        </ScrollView>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { gap: 6 },
  trigger: {
    minHeight: 46,
    paddingHorizontal: spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  text: { flex: 1, fontFamily: fonts.medium, fontSize: 14 },
  chosen: { fontFamily: fonts.bold },
  list: { maxHeight: 220, borderWidth: 1, borderRadius: radius.md },
  option: {
    minHeight: 44,
    paddingHorizontal: spacing.md,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
  },
});
