import { useSyncExternalStore } from 'react';
import { getNotificationBadge, getReminderBadge, subscribeNotificationBadge } from '@/data/badges';

export { useInvitationBadge } from './useInvitationBadge';

export const useNotificationBadge = (): number =>
  useSyncExternalStore(subscribeNotificationBadge, getNotificationBadge);

export const useReminderBadge = (): number =>
  useSyncExternalStore(subscribeNotificationBadge, getReminderBadge);
