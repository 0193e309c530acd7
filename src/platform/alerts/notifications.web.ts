import type { NotificationService } from './notification-service';

// A page can't schedule notifications or wake up for a push.
export const getNotificationsModule = async (): Promise<NotificationService | null> => null;
