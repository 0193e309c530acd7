import type { Href } from 'expo-router';
import { Pressable, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { Ionicons } from '@/ui/icons';
import { useHomeLook } from '../look/HomeLook';
import type { HomeGuideStep } from './guide-steps';

type Props = { steps: readonly HomeGuideStep[]; doneCount: number; onOpen: (path: Href) => void };

export function GuideSteps({ steps, doneCount, onOpen }: Props) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  const next = steps.find(({ isDone }) => !isDone);
  return (
    <View style={styles.guideCard}>
      <View style={styles.guideHeader}>
        <Text accessibilityRole="header" style={styles.welcomeTitle}>
          {t('home.guide.title')}
        </Text>
        <Text style={styles.sectionMeta}>
          {doneCount}/{steps.length}
        </Text>
      </View>
      <Text style={styles.guideLead}>{t('home.guide.lead')}</Text>
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={t('home.guide.progress')}
        aria-valuemin={0}
        aria-valuemax={steps.length}
        aria-valuenow={doneCount}
        style={styles.guideBar}
      >
        <View style={[styles.barFill, { width: `${(doneCount / steps.length) * 100}%` }]} />
      </View>
      <View style={styles.guideSteps}>
        {steps.map((step, index) => (
          <Step
            key={step.key}
            step={step}
            number={index + 1}
            isNext={step === next}
            onPress={() => onOpen(step.path)}
          />
        ))}
      </View>
    </View>
  );
}

type StepProps = { step: HomeGuideStep; number: number; isNext: boolean; onPress: () => void };

function Step({ step: { key, icon, isDone }, number, isNext, onPress }: StepProps) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  return (
    <Pressable
      accessibilityRole="button"
      aria-checked={isDone}
      onPress={onPress}
      style={[styles.guideStep, isNext && styles.guideStepNext]}
    >
      <View style={[styles.guideCircle, isDone && styles.guideCircleDone, isNext && styles.guideCircleNext]}>
        {isDone ? (
          <Ionicons name="checkmark" size={14} color={palette.onAccent} />
        ) : (
          <Text style={[styles.guideNumber, isNext && styles.guideNumberNext]}>{number}</Text>
        )}
      </View>
      <Ionicons name={icon} size={18} color={isDone ? palette.faint : palette.accent} />
      <View style={styles.rowBody}>
        <View style={styles.guideStepTop}>
          <Text style={[styles.guideText, isDone && styles.rowDone]}>{t(`home.guide.${key}`)}</Text>
          {isNext && (
            <View style={styles.guideBadge}>
              <Text style={styles.guideBadgeText}>{t('home.guide.next')}</Text>
            </View>
          )}
        </View>
        <Text style={styles.guideDesc}>{t(`home.guide.${key}Desc`)}</Text>
      </View>
      <Ionicons name="chevron-forward" size={16} color={palette.faint} />
    </Pressable>
  );
}
