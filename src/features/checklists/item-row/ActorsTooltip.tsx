import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import type { PopoverPlacement } from '@/ui/popover';
import { fonts, useAppTheme } from '@/ui/theme';
import { type CompletionActor, personIdOf } from '../rules/actors';

type Props = PopoverPlacement & {
  title: string;
  actors: readonly CompletionActor[];
  /** Offers to send one person's completion back. */
  onRevise?: (actor: CompletionActor) => void;
};

/** Names everyone who has completed an item. */
export function ActorsTooltip({ below, arrowRight, title, actors, onRevise }: Props) {
  const { t } = useTranslation();
  const { colors, isDark } = useAppTheme();
  const unknown = t('checklistDetail.unknownCompleter');
  const surface = { backgroundColor: colors.surface, borderColor: colors.border };
  const shadow = `0px 3px 8px rgba(0, 0, 0, ${isDark ? 0.35 : 0.14})`;
  return (
    <View style={[styles.frame, onRevise ? styles.wide : styles.narrow, surface, { boxShadow: shadow }]}>
      <View style={[styles.arrow, surface, below ? styles.up : styles.down, { right: arrowRight }]} />
      <Text style={[styles.title, { color: colors.text }]}>{title}</Text>
      <ScrollView style={styles.people} contentContainerStyle={styles.rows}>
        {onRevise ? (
          actors.map((actor, index) => (
            <View key={personIdOf(actor) || index} style={styles.person}>
              <Text numberOfLines={1} style={[styles.name, styles.fill, { color: colors.muted }]}>
                {actor.fullName || actor.name || actor.email || unknown}
              </Text>
              <Pressable
                accessibilityRole="button"
                accessibilityLabel={t('projectAdmin.actions.requestChanges')}
                onPress={() => onRevise(actor)}
                style={({ pressed }) => [
                  styles.revise,
                  { borderColor: colors.danger },
                  pressed && styles.pressed,
                ]}
              >
                <Ionicons name="arrow-undo" size={12} color={colors.danger} />
                <Text style={[styles.title, { color: colors.danger }]}>
                  {t('checklistItem.personalRevision.action')}
                </Text>
              </Pressable>
            </View>
          ))
        ) : (
          <Text style={[styles.name, { color: colors.muted }]}>
            {actors.map(({ fullName, email }) => fullName || email || unknown).join('\n')}
          </Text>
        )}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    flexShrink: 1,
    paddingHorizontal: 11,
    paddingVertical: 8,
    gap: 4,
    borderRadius: 9,
    borderWidth: StyleSheet.hairlineWidth,
  },
  narrow: { minWidth: 130, maxWidth: 220 },
  wide: { minWidth: 190, maxWidth: 260 },
  arrow: { position: 'absolute', width: 9, height: 9, transform: [{ rotate: '45deg' }] },
  up: { top: -5, borderTopWidth: StyleSheet.hairlineWidth, borderLeftWidth: StyleSheet.hairlineWidth },
  down: {
    bottom: -5,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderRightWidth: StyleSheet.hairlineWidth,
  },
  title: { fontFamily: fonts.extrabold, fontSize: 11, lineHeight: 15 },
  people: { flexGrow: 0 },
  rows: { gap: 4 },
  person: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  // Not `flex`: on a phone the frame would then not grow with the names.
  fill: { flexGrow: 1, flexShrink: 1 },
  name: { fontFamily: fonts.regular, fontSize: 11, lineHeight: 17 },
  revise: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    paddingHorizontal: 8,
    paddingVertical: 4,
    borderRadius: 12,
    borderWidth: 1,
  },
  pressed: { opacity: 0.6 },
});
