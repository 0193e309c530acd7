import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { upperIn, useTranslation } from '@/i18n';
import { NotificationHeaderButton } from '@/shell/NotificationHeaderButton';
import { SidebarButton } from '@/shell/sidebar';
import { useNotificationBadge } from '@/ui/badges';
import Kelpo from '@/ui/mascot';
import { FittedText, PageTitle } from '@/ui/widgets';
import { longDate } from '../content/times';
import { useHomeLook } from '../look/HomeLook';
import type { Home } from '../useHome';

type Props = {
  home: Home;
  isScrolled: boolean;
  /** Set for users who may talk to the mascot, which then takes the place of the bell. */
  onTalk?: () => void;
};

export function HomeHeader({ home, isScrolled, onTalk }: Props) {
  const { t } = useTranslation();
  const { top } = useSafeAreaInsets();
  const { palette, styles } = useHomeLook();
  const { moment, firstName, language } = home;
  const moodColor = palette.moods[moment];
  const greeting = t(`home.hello.${moment}`);
  const date = longDate(home.now, language);
  return (
    <View style={[styles.headerBar, { paddingTop: top + 14 }, isScrolled && styles.headerBarScrolled]}>
      <LinearGradient
        colors={[`${moodColor}38`, `${moodColor}00`]}
        style={[styles.mood, StyleSheet.absoluteFill]}
      />
      <Animated.View entering={FadeInDown.duration(500)} style={styles.header}>
        <SidebarButton />
        <View style={styles.headerTitles}>
          <PageTitle accessibilityRole="header" style={styles.greeting}>
            {firstName ? `${greeting}, ${firstName}` : greeting}
          </PageTitle>
          <FittedText style={styles.date}>{upperIn(language, date.slice(0, 1)) + date.slice(1)}</FittedText>
        </View>
        {onTalk ? (
          <Companion home={home} onPress={onTalk} />
        ) : (
          <NotificationHeaderButton
            iconColor={palette.text}
            badgeColor={palette.danger}
            badgeBorderColor={palette.bg}
          />
        )}
      </Animated.View>
    </View>
  );
}

function Companion({ home, onPress }: { home: Home; onPress: () => void }) {
  const { t } = useTranslation();
  return (
    <Kelpo
      mood={home.mood}
      moment={home.moment}
      hopKey={home.hopKey}
      celebrateKey={home.celebrateKey}
      notificationCount={useNotificationBadge()}
      onNotificationPress={() => home.openPath('/notifications')}
      onPress={onPress}
      accessibilityLabel={t('home.kelpo.open')}
    />
  );
}
