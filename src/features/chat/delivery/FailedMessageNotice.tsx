import { useRouter } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { useTranslation } from '@/i18n';
import { useIsSplashShown } from '@/shell/startup/splash-context';
import { useAppToast } from '@/ui/feedback';
import { type Delivery, isShown, watchDeliveries } from './news';
import { currentOutbox } from './outbox';

const SHOWN_MS = 4200;

/**
 * Shows a toast when sending a message fails while its chat isn't open, and at the start if one is left unsent.
 * Pressing it opens the chat.
 */
export function FailedMessageNotice() {
  const { t } = useTranslation();
  const router = useRouter();
  const showToast = useAppToast();
  const isSplashShown = useIsSplashShown();
  const tell = useEffectEvent(({ message: { _thread: thread }, comment }: Delivery) => {
    if (comment || isShown(thread)) return;
    const params = { taskId: thread.id, resourceType: thread.type, title: thread.title };
    showToast(t('chatScreen.errors.send'), '', {
      icon: 'alert-circle-outline',
      duration: SHOWN_MS,
      onPress: () => router.push({ pathname: '/chat/[taskId]', params }),
    });
  });
  useEffect(() => watchDeliveries((delivery) => tell(delivery)), []);
  // The splash would cover the toast, with a slow connection until it has gone.
  useEffect(() => {
    if (!isSplashShown) void currentOutbox().tellOfLeft();
  }, [isSplashShown]);
  return null;
}
