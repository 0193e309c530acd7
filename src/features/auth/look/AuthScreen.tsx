import { LinearGradient } from 'expo-linear-gradient';
import { NavigationBar } from 'expo-navigation-bar';
import { StatusBar } from 'expo-status-bar';
import type { ReactNode } from 'react';
import { Image, Text, View } from 'react-native';
import { KeyboardAwareScrollView } from 'react-native-keyboard-controller';
import Animated, { FadeInDown, FadeOut } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useTranslation } from '@/i18n';
import { BrandName } from '@/ui/brand';
import { AuthScreenStyles as styles, winterColors } from './styles';

const BACKDROP = ['rgba(236, 238, 245, 0.94)', 'rgba(234, 234, 238, 0.97)'] as const;

type Props = {
  title: string;
  /** Gaps above and below the content, in addition to the system bars. */
  spaceAbove: number;
  spaceBelow: number;
  hidesBrand?: boolean;
  brandEntrance?: { delay: number; duration: number };
  children: ReactNode;
};

/** The frame of the screens on which people sign in. */
export function AuthScreen({
  title,
  spaceAbove,
  spaceBelow,
  hidesBrand = false,
  brandEntrance = { delay: 0, duration: 250 },
  children,
}: Props) {
  const { top, bottom } = useSafeAreaInsets();
  const { delay, duration } = brandEntrance;
  return (
    <View style={styles.background}>
      <StatusBar style="dark" />
      <NavigationBar style="dark" />
      <LinearGradient colors={BACKDROP} style={styles.gradient}>
        <KeyboardAwareScrollView
          bottomOffset={24}
          keyboardShouldPersistTaps="handled"
          keyboardDismissMode="on-drag"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[
            styles.authContent,
            { paddingTop: top + spaceAbove, paddingBottom: bottom + spaceBelow },
          ]}
        >
          {!hidesBrand && (
            <Animated.View
              entering={FadeInDown.delay(delay).duration(duration)}
              exiting={FadeOut.duration(150)}
              style={[styles.authBrandBar, { top: top + 8 }]}
            >
              <Brand />
            </Animated.View>
          )}
          <View style={styles.glass}>
            <Animated.View entering={FadeInDown.delay(160).duration(450)} style={styles.welcomeSection}>
              <Text accessibilityRole="header" style={styles.title}>
                {title}
              </Text>
            </Animated.View>
            {children}
          </View>
        </KeyboardAwareScrollView>
      </LinearGradient>
    </View>
  );
}

function Brand() {
  const { t } = useTranslation();
  return (
    <>
      <View style={styles.brandIcon}>
        <Image
          source={require('../../../../assets/icon.png')}
          accessibilityLabel={t('auth.common.logoLabel')}
          style={styles.brandLogo}
        />
      </View>
      <BrandName
        size={21}
        strongColor={winterColors.primaryDark}
        softColor="#5F8F96"
        style={styles.brandName}
      />
    </>
  );
}
