import { View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useHomeLook } from '../look/HomeLook';
import { LockedProject } from '../rows/LockedProject';
import { SwipeTaskRow } from '../rows/SwipeTaskRow';
import { TimelineReminder } from '../rows/TimelineReminder';
import { TimelineTask } from '../rows/TimelineTask';
import type { TimelineItem } from '../sections/home-sections';
import type { Home } from '../useHome';

type Props = { item: TimelineItem; home: Home };

export function PlainRow({ item, home }: Props) {
  const { styles } = useHomeLook();
  const onOpen = () => home.openItem(item);
  if (item._type === 'locked') {
    const mark = <View style={[styles.accentBar, { backgroundColor: home.accentOf(item) }]} />;
    return <LockedProject item={item} style={styles.row} mark={mark} onOpen={onOpen} />;
  }
  const common = { language: home.language, scope: home.scopeOf(item), onOpen };
  if (item._type === 'reminder') return <TimelineReminder item={item} {...common} />;
  const onToggle = home.mayChange(item) ? () => home.requestTaskToggle(item) : undefined;
  return <TimelineTask item={item} accent={home.accentOf(item)} onToggle={onToggle} {...common} />;
}

/** A row of today's open items. It offers only what the user may do with it now. */
export function SwipedRow({ item, home, isFirst }: Props & { isFirst: boolean }) {
  const { t } = useTranslation();
  const row = <PlainRow item={item} home={home} />;
  if (item._type === 'task') {
    if (!home.mayChange(item)) return row;
    return (
      <SwipeTaskRow
        nudge={isFirst}
        onComplete={() => home.requestTaskToggle(item)}
        onSnooze={() => home.moveToTomorrow(item)}
      >
        {row}
      </SwipeTaskRow>
    );
  }
  if (item._type === 'locked' || item._done) return row;
  // A reminder that isn't due yet can't be snoozed: that would only make it ring earlier.
  const canSnooze = item.alerts?.allowSnooze !== false && new Date(item._date) <= home.now;
  return (
    <SwipeTaskRow
      nudge={isFirst && canSnooze}
      onComplete={() => home.completeReminderEntry(item)}
      onSnooze={canSnooze ? () => home.snoozeReminderEntry(item) : null}
      snoozeLabel={t('remindersPage.detail.snooze')}
    >
      {row}
    </SwipeTaskRow>
  );
}
