/*
 * Draws a small stack of avatars, with a mark on it when there are more people than fit.
 * `shownAssignees` first resolves the entries against `users`, drops repeats and cuts the list;
 * its result feeds both the stack and the mark. `inline` is passed down through all of them: it
 * decides between a strip laid over the card's bottom and a stack that takes part in a row, and
 * with that the ring around the avatars and the form of the mark.
 */
import { StyleSheet, Text, View } from 'react-native';
import { fonts, onPrimary, useAppTheme } from '@/ui/theme';
import { UserAvatar } from '@/ui/widgets';
import { faceColor } from '../frame/look';
import { type AssigneeEntry, shownAssignees } from './people';

type Props = {
  /** The most important people come first: only a few are shown. */
  values?: readonly AssigneeEntry[];
  users?: readonly AssigneeEntry[];
  /** Drawn within a footer row instead of as a strip over the card's bottom. */
  inline?: boolean;
  divider?: boolean;
  size?: number;
};

/** Up to three overlapping pictures of the people a card's item is shared with. */
export function FolderCardAssignees({ values, users, inline = false, divider = false, size = 20 }: Props) {
  const { colors } = useAppTheme();
  const { shown, hidden } = shownAssignees(values, users);
  // Leaving here also keeps a divider from standing alone in the row. `hidden` needs no check of
  // its own, as it is above 0 only when three people are shown.
  if (shown.length === 0) return null;
  const stack = <AvatarStack people={shown} hidden={hidden} inline={inline} size={size} />;
  if (!inline) return <View style={styles.strip}>{stack}</View>;
  if (!divider) return stack;
  // Slightly shorter than the avatars: at size 14 it is 12.6, rounded to 13.
  const line = { height: Math.round(size * 0.9), backgroundColor: colors.border };
  return (
    <View style={styles.divided}>
      <View style={[styles.divider, line]} />
      {stack}
    </View>
  );
}

type StackProps = {
  people: ReturnType<typeof shownAssignees>['shown'];
  hidden: number;
  inline: boolean;
  size: number;
};

function AvatarStack({ people, hidden, inline, size }: StackProps) {
  const { isDark } = useAppTheme();
  // In a row, a ring in the face's colour sets overlapping avatars apart. The corners scale with
  // the size: 14 gives 4.9, so 5, and 20 gives 7.
  const avatar = {
    width: size,
    height: size,
    borderRadius: Math.round(size * 0.35),
    ...(inline && { borderWidth: 1, borderColor: faceColor(isDark) }),
  };
  // The lower limits matter for small avatars: size 14 gives 6 and 7, of which the line height is
  // lifted to 8, while size 20 gives 8 and 10.
  const letter = {
    fontSize: Math.max(6, Math.round(size * 0.4)),
    lineHeight: Math.max(8, Math.round(size * 0.5)),
  };
  // Pulls an avatar over the one before it, by 5 points at size 20, 4 at size 14 and never less
  // than 3.
  const overlap = { marginLeft: -Math.max(3, Math.round(size * 0.25)) };
  return (
    <View style={styles.stack}>
      {people.map((person, place) => (
        <UserAvatar
          // biome-ignore lint/suspicious/noArrayIndexKey: some people have no id.
          key={place}
          user={person}
          size={size}
          style={[avatar, place > 0 && overlap]}
          textStyle={letter}
        />
      ))}
      {hidden > 0 && <MoreMark hidden={hidden} inline={inline} />}
    </View>
  );
}

/**
 * A row shows the number, such as +2, and the strip just a plus. The mark is positioned
 * absolutely, so it takes no room in the stack and sticks out at the top right; a row around it
 * must leave space for that.
 */
function MoreMark({ hidden, inline }: { hidden: number; inline: boolean }) {
  const { colors, isDark } = useAppTheme();
  const text = { color: onPrimary(colors) };
  const ring = inline ? faceColor(isDark) : isDark ? '#263438' : colors.card;
  return (
    <View
      style={[
        styles.more,
        inline ? styles.morePill : styles.moreDot,
        { backgroundColor: colors.primary, borderColor: ring },
      ]}
    >
      <Text allowFontScaling={false} style={[inline ? styles.moreCount : styles.morePlus, text]}>
        {inline ? `+${hidden}` : '+'}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    left: 0,
    right: 36,
    bottom: -7,
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  divided: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  divider: { width: StyleSheet.hairlineWidth },
  stack: { flexDirection: 'row', alignItems: 'center' },
  more: {
    position: 'absolute',
    height: 11,
    minWidth: 11,
    borderWidth: 1,
    borderRadius: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  morePill: { top: -5, right: -6, paddingHorizontal: 2 },
  moreDot: { top: -4, right: -7 },
  moreCount: { fontFamily: fonts.extrabold, fontSize: 7, lineHeight: 8 },
  morePlus: { fontFamily: fonts.extrabold, fontSize: 8, lineHeight: 9 },
});
