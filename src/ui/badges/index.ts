import { useSyncExternalStore } from 'react';
import {
  getNotificationBadge,
  getReminderBadge,
  getUnreadMessageBadge,
  subscribeNotificationBadge,
  subscribeUnreadMessageBadge,
} from '@/data/badges';

export { useInvitationBadge } from './useInvitationBadge';

export const useNotificationBadge = (): number =>
  useSyncExternalStore(subscribeNotificationBadge, getNotificationBadge);

export const useReminderBadge = (): number =>
  useSyncExternalStore(subscribeNotificationBadge, getReminderBadge);

/** How many conversations have unread messages. */
export const useUnreadMessageBadge = (): number =>
  useSyncExternalStore(subscribeUnreadMessageBadge, getUnreadMessageBadge);
