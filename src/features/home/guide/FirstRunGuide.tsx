import { Pressable, Text, View } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import Kelpo from '@/ui/mascot';
import { useWorkspace } from '@/ui/workspace';
import { useHomeLook } from '../look/HomeLook';
import type { Home } from '../useHome';
import { GuideSteps } from './GuideSteps';
import { FEATURES, guideSteps, TIPS, tintOf } from './guide-steps';

const comingIn = (delay: number) => FadeInDown.duration(500).delay(delay);

/** Shown until the account holds anything. */
export function FirstRunGuide({ home, onTalk }: { home: Home; onTalk?: () => void }) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  const { workspaceFilters } = useWorkspace();
  const steps = guideSteps(home.content, workspaceFilters);
  const doneCount = steps.filter(({ isDone }) => isDone).length;
  const { firstName: name } = home;
  return (
    <>
      <Animated.View entering={comingIn(60)} style={styles.welcomeHero}>
        <Kelpo
          size={58}
          mood={doneCount === steps.length ? 'happy' : 'idle'}
          moment={home.moment}
          hopKey={doneCount}
          onPress={onTalk}
          accessibilityLabel={t('home.kelpo.open')}
        />
        <View style={styles.welcomeBubble}>
          <View style={styles.welcomeBubbleTail} />
          <Text style={styles.welcomeTitle}>
            {name ? t('home.guide.kelpoHelloName', { name }) : t('home.guide.kelpoHello')}
          </Text>
          <Text style={styles.welcomeText}>{t('home.guide.kelpoIntro')}</Text>
        </View>
      </Animated.View>
      <Animated.View entering={comingIn(120)}>
        <GuideSteps steps={steps} doneCount={doneCount} onOpen={home.openPath} />
      </Animated.View>
      <Animated.View entering={comingIn(180)} style={styles.section}>
        <Text accessibilityRole="header" style={styles.sectionTitle}>
          {t('home.guide.featuresTitle')}
        </Text>
        <Features home={home} />
      </Animated.View>
      <Animated.View entering={comingIn(240)} style={styles.section}>
        <Text accessibilityRole="header" style={styles.sectionTitle}>
          {t('home.guide.tipsTitle')}
        </Text>
        <Tips />
      </Animated.View>
    </>
  );
}

function Features({ home }: { home: Home }) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  return (
    <View style={styles.featureGrid}>
      {FEATURES.map(({ key, icon, path, tint }) => {
        const { color, background } = tintOf(palette, tint);
        return (
          <Pressable
            key={key}
            accessibilityRole="button"
            onPress={() => home.openPath(path)}
            style={styles.featureTile}
          >
            <View style={[styles.featureIcon, { backgroundColor: background }]}>
              <Ionicons name={icon} size={16} color={color} />
            </View>
            <Text numberOfLines={1} style={styles.featureTitle}>
              {t(`home.guide.features.${key}.title`)}
            </Text>
            <Text style={styles.featureDesc}>{t(`home.guide.features.${key}.desc`)}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

function Tips() {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  return (
    <View style={styles.guideTips}>
      {TIPS.map(({ key, icon, tint }) => {
        const { color, background } = tintOf(palette, tint);
        return (
          <View key={key} style={styles.guideTip}>
            <View style={[styles.featureIcon, { backgroundColor: background }]}>
              <Ionicons name={icon} size={16} color={color} />
            </View>
            <Text style={styles.guideTipText}>{t(`home.guide.${key}`)}</Text>
          </View>
        );
      })}
    </View>
  );
}
