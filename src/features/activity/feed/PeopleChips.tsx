import type { ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, Text } from 'react-native';
import type { Id, Person } from '@/data/records';
import { useTranslation } from '@/i18n';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import { UserAvatar } from '@/ui/widgets';

type Props = { people: readonly Person[]; chosen: Id | null; onChoose: (person: Id | null) => void };

/** Narrows the list to one person. */
export function PeopleChips({ people, chosen, onChoose }: Props) {
  const { t } = useTranslation();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.chips}
    >
      <Chip label={t('activity.everyone')} isChosen={chosen === null} onPress={() => onChoose(null)} />
      {people.map((person) => {
        const id = String(person.id ?? person._id);
        return (
          <Chip
            key={id}
            label={person.name || person.email || t('activity.unknownUser')}
            isChosen={chosen === id}
            onPress={() => onChoose(id)}
          >
            <UserAvatar user={person} size={20} />
          </Chip>
        );
      })}
    </ScrollView>
  );
}

type ChipProps = { label: string; isChosen: boolean; onPress: () => void; children?: ReactNode };

function Chip({ label, isChosen, onPress, children }: ChipProps) {
  const { colors } = useAppTheme();
  const look = isChosen
    ? { backgroundColor: colors.primarySurface, borderColor: colors.primary }
    : { backgroundColor: colors.surface, borderColor: colors.border };
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-selected={isChosen}
      onPress={onPress}
      style={({ pressed }) => [styles.chip, look, pressed && styles.pressed]}
    >
      {children}
      <Text numberOfLines={1} style={[styles.label, { color: colors.text }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0, flexShrink: 0, marginBottom: spacing.xs },
  chips: { paddingHorizontal: spacing.lg, gap: spacing.sm },
  chip: {
    minHeight: 36,
    paddingHorizontal: 11,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    borderWidth: 1,
    borderRadius: 18,
  },
  pressed: { opacity: 0.7 },
  label: { maxWidth: 120, fontFamily: fonts.semibold, fontSize: 12.5 },
});
