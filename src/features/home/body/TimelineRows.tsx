import { useTranslation } from '@/i18n';
import { SwipeTaskRow } from '../rows/SwipeTaskRow';
import { TimelineReminder } from '../rows/TimelineReminder';
import { TimelineTask } from '../rows/TimelineTask';
import type { TimelineItem } from '../sections/home-sections';
import type { Home } from '../useHome';

type Props = { item: TimelineItem; home: Home };

export function PlainRow({ item, home }: Props) {
  const common = { language: home.language, scope: home.scopeOf(item), onOpen: () => home.openItem(item) };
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
  if (item._done) return row;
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
