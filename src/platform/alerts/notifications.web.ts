import type { NotificationService } from './notification-service';

// A page can't schedule notifications or wake up for a push.
export const loadNotifications = async (): Promise<NotificationService | null> => null;
