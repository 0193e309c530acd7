import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { ConflictResolution, SyncConflict } from '@/data/sync';
import { type ColorPalette, fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { shownText } from '@/ui/widgets';
import { changesOfSides } from './changes-of-sides';
import { choicesFor } from './choices';
import { conflictReason, conflictTitle } from './conflict-texts';

type Props = {
  conflict: SyncConflict;
  /** The record's project is behind its PIN, or may be. */
  isShut: boolean;
  disabled: boolean;
  onChoose: (resolution: ConflictResolution) => void;
};

const MOST_LINES = 12;

export function ConflictCard({ conflict, isShut, disabled, onChoose }: Props) {
  const { colors } = useAppTheme();
  const styles = createStyles(colors);
  const { fieldConflicts, created_at } = conflict;
  const { server, local } = changesOfSides(conflict);
  return (
    <View style={styles.card}>
      <Text style={styles.title}>{conflictTitle(conflict, isShut)}</Text>
      <Text style={styles.detail}>{conflictReason(conflict)}</Text>
      {fieldConflicts.length > 0 && (
        <Text style={styles.detail}>Çakışan alanlar: {fieldConflicts.join(', ')}</Text>
      )}
      <Text style={styles.detail}>Yerel değişiklik: {new Date(created_at).toLocaleString('tr-TR')}</Text>
      {!isShut && <Words of="Sunucu sürümü" lines={server} />}
      {!isShut && <Words of="Yerel sürüm" lines={local} />}
      <View style={styles.actions}>
        {choicesFor(conflict).map(({ resolution, label }) => (
          <Action
            key={resolution}
            label={label}
            disabled={disabled}
            colors={colors}
            onPress={() => onChoose(resolution)}
          />
        ))}
      </View>
    </View>
  );
}

/** Neither the record nor the buttons tell what others have written, or what would be given up. */
function Words({ of, lines }: { of: string; lines: readonly string[] }) {
  const styles = createStyles(useAppTheme().colors);
  if (lines.length === 0) return null;
  return (
    <View>
      <Text style={styles.detail}>{of}:</Text>
      <Text numberOfLines={MOST_LINES} style={styles.typed}>
        {shownText(lines.join('\n'))}
      </Text>
    </View>
  );
}

type ActionProps = { label: string; disabled: boolean; colors: ColorPalette; onPress: () => void };

function Action({ label, disabled, colors, onPress }: ActionProps) {
  const styles = createStyles(colors);
  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.action, (pressed || disabled) && styles.dimmed]}
    >
      <Text style={styles.actionLabel}>{label}</Text>
    </Pressable>
  );
}

const createStyles = (colors: ColorPalette) =>
  StyleSheet.create({
    card: {
      gap: spacing.sm,
      padding: spacing.lg,
      borderWidth: 1,
      borderColor: colors.border,
      borderRadius: radius.lg,
      backgroundColor: colors.surface,
    },
    title: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 21, color: colors.text },
    detail: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18, color: colors.muted },
    typed: { fontFamily: fonts.regular, fontSize: 14, lineHeight: 20, color: colors.text },
    actions: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm, marginTop: spacing.xs },
    action: {
      justifyContent: 'center',
      minHeight: 40,
      paddingHorizontal: spacing.md,
      borderWidth: 1,
      borderColor: colors.border,
      borderRadius: radius.md,
    },
    dimmed: { opacity: 0.5 },
    actionLabel: { fontFamily: fonts.bold, fontSize: 13, color: colors.primary },
  });
