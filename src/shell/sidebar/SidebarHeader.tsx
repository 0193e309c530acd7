import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { BrandName } from '@/ui/brand';
import { spacing, useAppTheme } from '@/ui/theme';

export function SidebarHeader() {
  const { colors, isDark } = useAppTheme();
  return (
    <View style={[styles.header, { borderBottomColor: colors.borderSoft }]}>
      <View style={[styles.logoBox, { backgroundColor: colors.surfaceSoft }]}>
        <Image
          accessibilityLabel=""
          source={require('../../../assets/icon.png')}
          contentFit="cover"
          style={styles.logo}
        />
      </View>
      <BrandName size={21} strongColor={colors.text} softColor={isDark ? '#8CC3C8' : '#5F8F96'} />
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    minHeight: 46,
    paddingHorizontal: spacing.xs,
    paddingBottom: 6,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  logoBox: { width: 32, height: 32, borderRadius: 10, overflow: 'hidden' },
  logo: { width: 32, height: 32, borderRadius: 10 },
});
