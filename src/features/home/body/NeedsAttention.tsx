import type { ReactNode } from 'react';
import { Pressable, Text, View } from 'react-native';
import Animated, { FadeInDown, FadeOut, LinearTransition } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import { RecordBoundary } from '@/ui/boundary/RecordBoundary';
import { BadgeCount } from '@/ui/widgets';
import { invitationId, nameOf } from '../content/home-content';
import { shortDate } from '../content/times';
import { useHomeLook } from '../look/HomeLook';
import { SectionTitle } from '../parts/SectionTitle';
import { LockedProject } from '../rows/LockedProject';
import { TaskCompleteButton } from '../rows/TaskCompleteButton';
import { TaskLinks } from '../rows/TaskLinks';
import { itemKey, type LockedItem, type TaskItem } from '../sections/home-sections';
import type { Home } from '../useHome';
import { InvitationCard } from './InvitationCard';

const SHOWN_OF_EACH = 3;

/** Overdue tasks and open invitations. */
export function NeedsAttention({ home }: { home: Home }) {
  const { t } = useTranslation();
  const { palette, styles } = useHomeLook();
  const { overdue } = home.sections;
  const { invitations } = home.content;
  const count = overdue.length + invitations.length;
  if (home.isLoading || count === 0) return null;
  return (
    <Animated.View
      entering={FadeInDown.duration(500).delay(110)}
      exiting={FadeOut.duration(250)}
      layout={LinearTransition}
      style={styles.section}
    >
      <View style={[styles.sectionHeader, { flexWrap: 'nowrap' }]}>
        <SectionTitle icon="alert-circle-outline" color={palette.danger} tint={palette.dangerSoft}>
          {t('home.attention.title')}
        </SectionTitle>
        <View style={styles.count}>
          <BadgeCount count={count} style={styles.countText} />
        </View>
      </View>
      {overdue.slice(0, SHOWN_OF_EACH).map((item) => (
        <Animated.View key={itemKey(item)} exiting={FadeOut.duration(250)} layout={LinearTransition}>
          <RecordBoundary record={item} draw={() => <OverdueCard item={item} home={home} />} />
        </Animated.View>
      ))}
      {invitations.slice(0, SHOWN_OF_EACH).map((invitation) => (
        <Animated.View
          key={invitationId(invitation)}
          exiting={FadeOut.duration(250)}
          layout={LinearTransition}
        >
          <RecordBoundary
            record={invitation}
            draw={() => (
              <InvitationCard
                invitation={invitation}
                onAnswer={(reply) => void home.respondToInvitation(invitation, reply)}
              />
            )}
          />
        </Animated.View>
      ))}
    </Animated.View>
  );
}

function OverdueCard({ item, home }: { item: TaskItem | LockedItem; home: Home }) {
  const { styles } = useHomeLook();
  const mark = <View style={[styles.accentBar, { backgroundColor: home.accentOf(item) }]} />;
  if (item._type === 'task') return <OverdueTask task={item} mark={mark} home={home} />;
  return <LockedProject item={item} style={styles.card} mark={mark} onOpen={() => home.openItem(item)} />;
}

function OverdueTask({ task, mark, home }: { task: TaskItem; mark: ReactNode; home: Home }) {
  const { t } = useTranslation();
  const { styles } = useHomeLook();
  const isDone = task.status === 'done';
  const due = t('home.attention.dueOn', { date: shortDate(task._date, home.language) });
  return (
    <Pressable accessibilityRole="link" onPress={() => home.openTask(task)} style={styles.card}>
      {mark}
      <View style={styles.cardBody}>
        <Text numberOfLines={2} style={[styles.rowTitle, isDone && styles.rowDone]}>
          {nameOf(task) || t('home.today.untitled')}
        </Text>
        <Text numberOfLines={1} style={styles.lateMeta}>
          {task.projectName ? `${due} · ${task.projectName}` : due}
        </Text>
        <TaskLinks links={home.links.get(task._id)} onOpen={home.openLinkedResource} />
      </View>
      <View style={styles.taskSide}>
        {home.mayChange(task) && (
          <TaskCompleteButton
            done={isDone}
            label={t('home.today.complete')}
            onPress={() => home.requestTaskToggle(task)}
          />
        )}
        <View style={styles.latePill}>
          <Text style={styles.latePillText}>{t('home.attention.late')}</Text>
        </View>
      </View>
    </Pressable>
  );
}
