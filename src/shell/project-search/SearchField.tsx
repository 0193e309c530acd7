import type { Ref } from 'react';
import { Pressable, StyleSheet, TextInput, type TextInputInstance, View } from 'react-native';
import { Ionicons } from '@/ui/icons';
import { fonts, radius, spacing, useAppTheme } from '@/ui/theme';
import type { SearchLook } from './search-look';

type Props = {
  ref: Ref<TextInputInstance>;
  look: SearchLook;
  query: string;
  placeholder: string;
  onChangeQuery: (query: string) => void;
  onClose: () => void;
};

export function SearchField({ ref, look, query, placeholder, onChangeQuery, onClose }: Props) {
  const { colors } = useAppTheme();
  return (
    <View style={[styles.row, { backgroundColor: look.field, borderColor: look.fieldOutline }]}>
      <Ionicons name="search" size={21} color={colors.primary} />
      <TextInput
        ref={ref}
        autoFocus
        autoCapitalize="none"
        autoCorrect={false}
        returnKeyType="search"
        accessibilityLabel={placeholder}
        value={query}
        onChangeText={onChangeQuery}
        placeholder={placeholder}
        placeholderTextColor={colors.primaryLight}
        style={[styles.field, { color: colors.text }]}
      />
      {query !== '' && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Aramayı temizle"
          onPress={() => onChangeQuery('')}
          style={styles.clear}
        >
          <Ionicons name="close-circle" size={21} color={colors.muted} />
        </Pressable>
      )}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Aramayı kapat"
        onPress={onClose}
        style={styles.close}
      >
        <Ionicons name="close" size={22} color={colors.text} />
      </Pressable>
    </View>
  );
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    minHeight: 52,
    paddingLeft: spacing.md,
    paddingRight: spacing.sm,
    borderRadius: radius.lg,
    borderWidth: 1,
  },
  field: {
    flex: 1,
    minWidth: 0,
    paddingVertical: spacing.md,
    fontFamily: fonts.regular,
    fontSize: 16,
  },
  clear: { ...centred, width: 32, height: 40 },
  close: { ...centred, width: 38, height: 40 },
});
