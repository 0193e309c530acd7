import { Pressable, StyleSheet, Text, View } from 'react-native';
import Animated, { FadeInUp } from 'react-native-reanimated';
import { Ionicons } from '@/ui/icons';
import { fonts, useAppTheme } from '@/ui/theme';
import type { CreateTarget } from './choices';

type Props = { target: CreateTarget; index: number; onPress: () => void };

export function TargetCard({ target, index, onPress }: Props) {
  const { colors } = useAppTheme();
  const isPersonal = target.type === 'personal';
  return (
    <Animated.View entering={FadeInUp.duration(170).delay(55 * index)}>
      <Pressable
        accessibilityRole="button"
        onPress={onPress}
        style={({ pressed }) => [
          cardStyle,
          {
            borderColor: colors.border,
            backgroundColor: isPersonal ? colors.selectedSoft : colors.complementaryPastel,
          },
          pressed && styles.pressed,
        ]}
      >
        <Ionicons
          name={isPersonal ? 'person-outline' : 'layers-outline'}
          size={19}
          color={isPersonal ? colors.primary : colors.warning}
        />
        <View style={styles.texts}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.text }]}>
            {isPersonal ? 'Kişisel' : target.name || target.label}
          </Text>
          <Text numberOfLines={1} style={[styles.kind, { color: colors.muted }]}>
            {isPersonal ? 'Bireysel alan' : 'Workspace'}
          </Text>
        </View>
        <Ionicons name="chevron-forward" size={17} color={colors.muted} />
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: {
    minHeight: 56,
    paddingHorizontal: 12,
    paddingVertical: 8,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    boxShadow: '0px 4px 12px rgba(0, 0, 0, 0.14)',
  },
  pressed: { transform: [{ scale: 0.97 }] },
  texts: { flex: 1 },
  name: { fontFamily: fonts.bold, fontSize: 14 },
  kind: { marginTop: 1, fontFamily: fonts.regular, fontSize: 11 },
});

export const cardStyle = styles.card;
