import { StyleSheet, Text, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';

/** Where an item lies: its project, its task and its checklist, as far as they are known. */
export function ItemPath({ places }: { places: Record<string, string | undefined> }) {
  const { colors } = useAppTheme();
  const known = Object.entries(places).filter(([, name]) => !!name);
  if (known.length === 0) return null;
  return (
    <View style={styles.path}>
      {known.map(([place, name], index) => (
        <View key={place} style={styles.place}>
          <Ionicons
            name={index === 0 ? 'folder-outline' : 'chevron-forward'}
            size={13}
            color={colors.muted}
          />
          <Text numberOfLines={1} style={[styles.name, { color: colors.muted }]}>
            {name}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  path: { flexDirection: 'row', flexWrap: 'wrap', gap: 5 },
  place: { maxWidth: '100%', flexDirection: 'row', alignItems: 'center', gap: 5 },
  name: { flexShrink: 1, fontFamily: fonts.medium, fontSize: 12, lineHeight: 17 },
});
