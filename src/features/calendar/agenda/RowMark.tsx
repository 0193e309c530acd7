import { StyleSheet, Text, View } from 'react-native';
import { type IconName, Ionicons } from '@/ui/icons';
import { fonts } from '@/ui/theme';
import { tintOf } from '../palette';

/** A small coloured label above a row's title. */
export function RowMark({ icon, text, color }: { icon: IconName; text: string; color: string }) {
  return (
    <View style={[styles.mark, { backgroundColor: tintOf(color) }]}>
      <Ionicons name={icon} size={10} color={color} />
      <Text numberOfLines={1} style={[styles.text, { color }]}>
        {text}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  mark: {
    maxWidth: '62%',
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: 6,
  },
  text: { flexShrink: 1, fontFamily: fonts.semibold, fontSize: 10 },
});
