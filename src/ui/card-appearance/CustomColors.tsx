/*
 * Joins the slots and the colour picker into a section that folds, both working on one draft. The
 * draft is never changed in place here: removing, adding and picking each pass it through a
 * function from `./editor` and hand the result to `onChange`. The parent then renders the section
 * again with the new draft. While the section is closed only its header is mounted, so state held
 * inside the slots or the picker doesn't outlive closing it.
 */
import { useTranslation } from 'react-i18next';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { ColorPicker } from './ColorPicker';
import { ColorSlots } from './ColorSlots';
import { type AppearanceDraft, colorsInUse, withActiveColor, withAddedSlot, withoutSlot } from './editor';

type Props = {
  draft: AppearanceDraft;
  /**
   * Held by the parent; a press on the header only asks for the change through `onToggle`.
   */
  isOpen: boolean;
  onToggle: () => void;
  /** Gets the changed draft. Not called when another slot is chosen: that changes no colour. */
  onChange: (draft: AppearanceDraft) => void;
  onActivate: (slot: number) => void;
};

/** The section in which the colours are picked one by one. */
export function CustomColors({ draft, isOpen, onToggle, onChange, onActivate }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  // The slots and the picker read this same list, so `draft.active` means the same slot in both.
  // If there is no colour at that index, the picker gets an empty string instead of undefined.
  const used = colorsInUse(draft);
  return (
    <View style={styles.section}>
      <Pressable accessibilityRole="button" aria-expanded={isOpen} onPress={onToggle} style={styles.header}>
        <Text style={[styles.heading, { color: colors.text }]}>{t('projectCardAppearance.customize')}</Text>
        <Ionicons name={isOpen ? 'chevron-up' : 'chevron-down'} size={18} color={colors.muted} />
      </Pressable>
      {isOpen && (
        <>
          <Text style={[styles.hint, { color: colors.muted }]}>
            {t('projectCardAppearance.customizeHint')}
          </Text>
          <ColorSlots
            colors={used}
            active={draft.active}
            onActivate={onActivate}
            onRemove={(slot) => onChange(withoutSlot(draft, slot))}
            onAdd={() => onChange(withAddedSlot(draft))}
          />
          <ColorPicker
            color={used[draft.active] ?? ''}
            onChange={(color) => onChange(withActiveColor(draft, color))}
          />
        </>
      )}
    </View>
  );
}

/**
 * The hint's negative top margin takes back part of the section's gap, which brings it closer to
 * the header.
 */
const styles = StyleSheet.create({
  section: { gap: spacing.md },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', minHeight: 36 },
  heading: { fontFamily: fonts.bold, fontSize: 14 },
  hint: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18, marginTop: -spacing.sm },
});
