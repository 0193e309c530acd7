import { useEffect, useRef, useState } from 'react';
import { type HostInstance, Pressable, StyleSheet, Text, View } from 'react-native';
import Animated, { FadeIn } from 'react-native-reanimated';
import type { CompletionMode } from '@/data/records';
import { useTranslation } from '@/i18n';
import { type AnchorRect, measureAnchor } from '@/ui/anchor';
import { useAnchoredPopover } from '@/ui/popover';
import { fonts, useAppTheme } from '@/ui/theme';
import { UserAvatar } from '@/ui/widgets';
import { type CompletionActor, personIdOf } from '../rules/actors';
import { ActorsTooltip } from './ActorsTooltip';

type Props = {
  actors: readonly CompletionActor[];
  mode: CompletionMode;
  compact: boolean;
  isOpen: boolean;
  /** Called when the button is touched, so that the list doesn't close the tooltip for this touch. */
  onTouch?: () => void;
  onToggle: () => void;
  onRevise?: (actor: CompletionActor) => void;
};

const APPEAR = FadeIn.duration(260).delay(620);

/** Who has completed an item. A press names them all. */
export function CompletionActors({ actors, mode, compact, isOpen, onTouch, onToggle, onRevise }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const popover = useAnchoredPopover();
  const button = useRef<HostInstance>(null);
  const [anchor, setAnchor] = useState<AnchorRect | null>(null);
  const size = compact ? 23 : 27;
  const title = t(`checklistDetail.${mode === 'individual' ? 'completers' : 'completer'}`);

  useEffect(() => {
    if (!popover || !isOpen || !anchor) return;
    const revise =
      onRevise &&
      ((actor: CompletionActor) => {
        onToggle();
        onRevise(actor);
      });
    const id = popover.show({
      anchor,
      onClose: onToggle,
      render: (place) => <ActorsTooltip {...place} title={title} actors={actors} onRevise={revise} />,
    });
    return () => popover.hide(id);
  }, [popover, isOpen, anchor, actors, title, onToggle, onRevise]);

  async function toggleActorsTooltip() {
    const rect = isOpen ? null : await measureAnchor(button.current);
    if (rect) setAnchor(rect);
    onToggle();
  }

  return (
    <Animated.View entering={APPEAR}>
      <Pressable
        ref={button}
        accessibilityRole="button"
        accessibilityLabel={t('checklistDetail.accessibility.completedByCount', { count: actors.length })}
        aria-expanded={isOpen}
        onTouchStart={onTouch}
        onPress={() => void toggleActorsTooltip()}
        style={compact ? styles.compactButton : styles.button}
      >
        <View style={styles.stack}>
          {actors.slice(0, 2).map((actor, index) => (
            <UserAvatar
              key={personIdOf(actor) || index}
              user={actor}
              size={size}
              style={[styles.avatar, { borderColor: colors.bg }, index > 0 && styles.second]}
            />
          ))}
          {actors.length > 2 && (
            <View style={[styles.badge, { backgroundColor: colors.success, borderColor: colors.bg }]}>
              <Text allowFontScaling={false} style={styles.count}>
                {actors.length}
              </Text>
            </View>
          )}
        </View>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  button: { minWidth: 29, height: 52, alignItems: 'center', justifyContent: 'center' },
  compactButton: { minWidth: 26, height: 28, alignItems: 'center', justifyContent: 'center' },
  stack: { flexDirection: 'row' },
  avatar: { borderWidth: 1.5 },
  second: { marginLeft: -9 },
  badge: {
    position: 'absolute',
    top: -7,
    right: -7,
    minWidth: 16,
    height: 16,
    paddingHorizontal: 3,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 8,
    borderWidth: 1.5,
  },
  count: { color: '#FFFFFF', fontFamily: fonts.extrabold, fontSize: 9, lineHeight: 11 },
});
