import { usePathname, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import type { Notification } from '@/data/api';
import { refreshInvitationBadge, resetInvitationBadge, resetNotificationBadge } from '@/data/badges';
import { markConversationCacheDirty, refreshConversationCache } from '@/data/conversations';
import { registerPushNotifications } from '@/features/reminders';
import type { DeviceNotification } from '@/platform/alerts/notification-service';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { currentAppState } from '@/platform/app-state';
import { savePendingNotificationRoute } from '@/shell/pending-route';
import { isSignInPath } from '@/shell/sign-in-paths';
import { useInvitationBadge } from '@/ui/badges';
import { MOST_NEWEST } from '../newest';
import { markOpenedRead } from './mark-opened-read';
import { conversationOf, isAboutOpenChat, isAboutPeople, isAt, type News, newsOf } from './news';
import { createNotificationPolling } from './polling';
import { refreshConversation } from './refresh-conversation';
import { watchTappedNotifications } from './tapped-notifications';
import { useNewsToast } from './useNewsToast';
import { takeInWorkspaceNews } from './workspace-news';

/** Takes in new notifications: updates badges and stored copies, shows toasts, and opens what was tapped. */
export function NotificationObserver() {
  const path = usePathname();
  const isSigningIn = isSignInPath(path);
  const router = useRouter();
  useInvitationBadge({ autoRefresh: true });

  const open = useEffectEvent((route: string, news: News) => {
    markOpenedRead(news).catch(() => undefined);
    if (isSigningIn) savePendingNotificationRoute(route);
    // It takes its own place, and so reads what is new. A second page beside it could overwrite its words.
    else if (isAt(route, path)) router.replace(route);
    else router.push(route);
  });
  const showNews = useNewsToast((route, news) => open(route, news));

  const takeIn = useEffectEvent((item: Notification) => {
    const news = newsOf(item);
    takeInWorkspaceNews(news);
    if (isAboutPeople(news)) void refreshInvitationBadge();
    const conversation = conversationOf(news);
    if (!conversation) return;
    // The conversation may be unread although this notification was read: it may have a newer message.
    if (item.readAt) markConversationCacheDirty();
    else void refreshConversation(conversation, isAboutOpenChat(conversation.id, path));
  });

  const tellNewest = useEffectEvent((items: Notification[]) => {
    for (const item of [...items].reverse()) takeIn(item);
    // After hours there may be more news than these, in other conversations too.
    if (items.length >= MOST_NEWEST) refreshConversationCache({ force: true }).catch(() => {});
    const item = items.find(({ readAt, resourceId }) => !readAt && !isAboutOpenChat(resourceId, path));
    if (!item) return;
    const suffix = items.length > 1 ? ` (+${items.length - 1})` : '';
    showNews(newsOf(item), { title: item.title, body: item.body, suffix });
  });

  // Conversations and invitations are left to the poll that follows, or one message would count twice.
  const tellPush = useEffectEvent(({ title, body, data }: DeviceNotification) => {
    takeInWorkspaceNews(data);
    if (!isAboutOpenChat(data.resourceId, path)) showNews(data, { title, body });
  });

  const isSeen = useEffectEvent(({ data }: DeviceNotification) => {
    const conversation = conversationOf(data);
    // Behind the window of an alarm, nobody sees the chat.
    return !!conversation && isAboutOpenChat(conversation.id, path) && currentAppState() === 'active';
  });

  const [polling] = useState(createNotificationPolling);

  useEffect(() => watchTappedNotifications((route, news) => open(route, news)), []);
  useEffect(() => {
    getNotificationsModule().then(
      (notifications) => notifications?.hideSeen((notification) => isSeen(notification)),
      () => undefined,
    );
  }, []);

  useEffect(() => {
    if (isSigningIn) {
      resetInvitationBadge();
      resetNotificationBadge();
      polling.forget();
    } else void refreshInvitationBadge();
  }, [isSigningIn, polling]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each screen renews the registration and asks for news.
  useEffect(() => {
    if (isSigningIn) return;
    registerPushNotifications().catch((error) => console.warn('Push registration failed:', error?.message));
    const { stop, hurry } = polling.start((items) => tellNewest(items));
    const stopListening = listenForPushes((push) => {
      tellPush(push);
      hurry();
    });
    return () => {
      stop();
      stopListening();
    };
  }, [path]);

  return null;
}

function listenForPushes(listener: (push: DeviceNotification) => void): () => void {
  let isOver = false;
  let stop = () => {};
  getNotificationsModule()
    .then((notifications) => {
      if (notifications && !isOver) stop = notifications.onReceived(listener);
    })
    .catch((error) => console.warn('Push dinleyicisi başlatılamadı:', error?.message));
  return () => {
    isOver = true;
    stop();
  };
}
