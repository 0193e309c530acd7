/*
 * Shows a workspace's card colours and effect as one tappable row, and supplies the sheet that
 * edits them. The screen calls `useAppearanceSheet` once and passes its result on: `appearance`
 * and `open` go to `AppearanceSection`, while `sheet` is drawn by the screen itself. Saving goes
 * through `setAppearance` of the same hook that supplies `appearance`, so the row and the sheet
 * work from one source.
 */
import type { TFunction } from 'i18next';
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { WorkspaceCardAppearance } from '@/data/card-appearance';
import { useTranslation } from '@/i18n';
import { Gradient, ProjectCardAppearanceModal, useWorkspaceCardAppearance } from '@/ui/card-appearance';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import { Section } from '../parts/Section';

/**
 * Taken from the hook's return type, so that the section's prop follows a change to the hook.
 */
type Store = ReturnType<typeof useWorkspaceCardAppearance>;

/** How the workspace looks to this user: colours and effect. */
export function AppearanceSection({
  appearance,
  onOpen,
}: {
  appearance: Store['appearance'];
  onOpen: () => void;
}) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  return (
    <Section
      title={t('projectCardAppearance.settingsTitle')}
      subtitle={t('projectCardAppearance.settingsSubtitle')}
    >
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={t('projectCardAppearance.settingsRow')}
        onPress={onOpen}
        style={({ pressed }) => [styles.row, pressed && styles.pressed]}
      >
        <Swatch colors={appearance?.colors ?? []} />
        <View style={styles.texts}>
          <Text style={[styles.label, { color: colors.text }]}>{t('projectCardAppearance.settingsRow')}</Text>
          <Text style={[styles.value, { color: colors.muted }]}>{describe(appearance, t)}</Text>
        </View>
        <Ionicons name="chevron-forward" size={18} color={colors.muted} />
      </Pressable>
    </Section>
  );
}

/**
 * The sheet that changes the colours and effect. Draw it beside `SettingsPage`, not inside: the page draws
 * nothing while it loads, and the sheet would lose what was chosen.
 */
export function useAppearanceSheet(workspaceId: string) {
  const { appearance, pending, setAppearance } = useWorkspaceCardAppearance(workspaceId);
  // `sheet` is `false` while this is false, so the modal is unmounted on closing. Each opening
  // mounts it anew with the current `appearance` as its value.
  const [isOpen, setIsOpen] = useState(false);
  return {
    appearance,
    open: () => setIsOpen(true),
    sheet: isOpen && (
      <ProjectCardAppearanceModal
        visible
        value={appearance}
        pending={pending}
        onSave={setAppearance}
        onClose={() => setIsOpen(false)}
      />
    ),
  };
}

/**
 * Null means that nothing was chosen. Both accent effects share one name and differ in the
 * position added: 'accent_left' gives the text of `effects.accent`, a dot and the text of
 * `accentPositions.left`. Another effect's name goes into the key unchanged, so a new effect needs
 * a translation under exactly that name.
 */
function describe(appearance: WorkspaceCardAppearance | null, t: TFunction): string {
  if (!appearance) return t('projectCardAppearance.notSet');
  const { effect } = appearance;
  if (effect === 'accent_left' || effect === 'accent_top') {
    const position = t(`projectCardAppearance.accentPositions.${effect === 'accent_left' ? 'left' : 'top'}`);
    return `${t('projectCardAppearance.effects.accent')} · ${position}`;
  }
  return t(`projectCardAppearance.effects.${effect}`);
}

function Swatch({ colors: own }: { colors: readonly string[] }) {
  const { colors } = useAppTheme();
  // An empty list means no colours, either because no appearance is set or because it has none.
  // The dashed placeholder below has the same 40 by 40 size, so the texts beside it don't move
  // once colours are chosen.
  if (own.length > 0) return <Gradient direction="diagonal" colors={own} style={styles.swatch} />;
  return (
    <View style={[styles.swatch, styles.empty, { borderColor: colors.border }]}>
      <Ionicons name="color-palette-outline" size={18} color={colors.muted} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, minHeight: 64 },
  pressed: { opacity: 0.6 },
  texts: { flex: 1, gap: 2 },
  label: { fontFamily: fonts.medium, fontSize: 15, lineHeight: 21 },
  value: { fontFamily: fonts.regular, fontSize: 13, lineHeight: 18 },
  swatch: { width: 40, height: 40, borderRadius: radius.md },
  empty: { alignItems: 'center', justifyContent: 'center', borderWidth: 1, borderStyle: 'dashed' },
});
