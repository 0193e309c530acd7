import { Pressable, StyleSheet, Text, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, spacing, useAppTheme } from '@/ui/theme';
import type { SearchLook } from './search-look';
import { resultIcon } from './search-rules';
import type { SearchResult } from './types';

type Props = { result: SearchResult; look: SearchLook; onPress: () => void };

export function SearchRow({ result, look, onPress }: Props) {
  const { colors } = useAppTheme();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.row, { borderBottomColor: look.separator }, pressed && styles.pressed]}
    >
      <View style={[styles.circle, { backgroundColor: look.circle }]}>
        <Ionicons name={resultIcon(result)} size={19} color={colors.primary} />
      </View>
      <View style={styles.texts}>
        <Text numberOfLines={1} style={[styles.title, { color: colors.text }]}>
          {result.title}
        </Text>
        {!!result.meta && (
          <Text numberOfLines={1} style={[styles.meta, { color: colors.primary }]}>
            {result.meta}
          </Text>
        )}
      </View>
      <Ionicons name="chevron-forward" size={19} color={colors.primaryLight} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingVertical: 13,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  pressed: { opacity: 0.75 },
  circle: { width: 38, height: 38, borderRadius: 19, alignItems: 'center', justifyContent: 'center' },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.bold, fontSize: 15 },
  meta: { fontFamily: fonts.regular, fontSize: 12 },
});
