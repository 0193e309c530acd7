/*
 * Draws a short text, with an optional icon, on a faint tint of its own color.
 */
import { StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts } from '@/ui/theme';

type Props = {
  /** As # and six hex digits. */
  color: string;
  icon?: IconName;
  text: string;
};

/** A small fact that asks for attention. */
export function Pill({ color, icon, text }: Props) {
  // The two added digits are the alpha channel: 1F is 31 of 255, about 12 percent, so #FF0000
  // becomes #FF00001F. A color name or a three-digit hex color would give an invalid value here.
  return (
    <View style={[styles.pill, { backgroundColor: `${color}1F` }]}>
      {icon && <Ionicons name={icon} size={12} color={color} />}
      <Text numberOfLines={1} style={[styles.text, { color }]}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  pill: {
    maxWidth: '100%',
    paddingHorizontal: 8,
    paddingVertical: 3,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    borderRadius: 10,
  },
  text: { flexShrink: 1, fontFamily: fonts.semibold, fontSize: 12, lineHeight: 16 },
});
