import { Pressable, StyleSheet, Text, View } from 'react-native';
import Animated, { FadeIn, useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { fonts } from '@/ui/theme';
import { winterColors } from '../look';

type Props = { isTicked: boolean; onPress: () => void };

export function RememberCard({ isTicked, onPress }: Props) {
  const { t } = useTranslation();
  const scale = useSharedValue(1);
  const scaled = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  const handleRemember = () => {
    scale.set(withSpring(0.92, { damping: 14 }));
    setTimeout(() => scale.set(withSpring(1, { damping: 12 })), 90);
    onPress();
  };

  return (
    <Animated.View style={scaled}>
      <Pressable
        accessibilityRole="checkbox"
        aria-checked={isTicked}
        accessibilityLabel={t('auth.login.rememberMe')}
        accessibilityHint={t('auth.login.rememberDescription')}
        onPress={handleRemember}
        style={({ pressed }) => [styles.card, isTicked && styles.tickedCard, pressed && styles.pressed]}
      >
        <View style={[styles.box, isTicked && styles.tickedBox]}>
          {isTicked && (
            <Animated.View entering={FadeIn.duration(150)}>
              <Ionicons name="checkmark" size={16} color="#FFFFFF" />
            </Animated.View>
          )}
        </View>
        <View style={styles.texts}>
          <Text style={styles.title}>{t('auth.login.rememberMe')}</Text>
          <Text style={styles.description}>{t('auth.login.rememberDescription')}</Text>
        </View>
        <Ionicons
          name="shield-checkmark-outline"
          size={20}
          color={isTicked ? winterColors.primary : winterColors.muted}
        />
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 18,
    padding: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: winterColors.border,
    backgroundColor: 'rgba(255,255,255,0.65)',
  },
  tickedCard: { backgroundColor: 'rgba(68,100,113,0.07)', borderColor: 'rgba(68,100,113,0.25)' },
  pressed: { opacity: 0.8 },
  box: {
    width: 23,
    height: 23,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 7,
    borderWidth: 1,
    borderColor: winterColors.border,
    backgroundColor: '#FFFFFF',
  },
  tickedBox: { borderColor: winterColors.primary, backgroundColor: winterColors.primary },
  texts: { flex: 1, gap: 2 },
  title: { fontFamily: fonts.bold, fontSize: 14, color: winterColors.text },
  description: { fontFamily: fonts.regular, fontSize: 12, lineHeight: 17, color: winterColors.muted },
});
