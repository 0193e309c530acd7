import type { TFunction } from 'i18next';
import type { OverdueRemindResult, ReviewEntry } from '@/data/api';
import type { Id } from '@/data/records';

const OVERDUE_REMIND_COOLDOWN_MS = 86_400_000;

/** Nobody is reminded of a task twice within a day. */
export const wasRemindedLately = ({ overdueRemindedAt }: ReviewEntry, now: number): boolean =>
  !!overdueRemindedAt && now - Date.parse(overdueRemindedAt) < OVERDUE_REMIND_COOLDOWN_MS;

/** The tasks that the request names; null stands for all overdue ones of the project. */
export const tasksToRemind = (entries: readonly ReviewEntry[], filterActive: boolean): Id[] | null =>
  filterActive || entries.length === 1 ? entries.map(({ _id }) => _id) : null;

export function remindedText(result: Partial<OverdueRemindResult>, t: TFunction): string {
  const { reminded = 0, cooldown = 0, unassigned = 0 } = result;
  return [
    reminded > 0 ? t('projectAdmin.remind.sent', { count: reminded }) : t('projectAdmin.remind.none'),
    cooldown > 0 && t('projectAdmin.remind.cooldown', { count: cooldown }),
    unassigned > 0 && t('projectAdmin.remind.unassigned', { count: unassigned }),
  ]
    .filter(Boolean)
    .join(' · ');
}
