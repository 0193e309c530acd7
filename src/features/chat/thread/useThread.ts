import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { getNotificationsModule } from '@/platform/alerts/notifications';
import { showThread, watchDeliveries } from '../delivery/news';
import { currentOutbox } from '../delivery/outbox';
import { type Polling, startPolling } from './polling';
import { markThreadRead, openThread } from './thread';
import { isSameThread, type ThreadRef } from './thread-ref';

/** One thread, kept up to date while the user looks at it. */
export function useThread(ref: ThreadRef) {
  const [thread] = useState(() => openThread(ref));
  const [outbox] = useState(currentOutbox);
  const isFocused = useIsFocused();
  const polling = useRef<Polling | null>(null);
  const wake = () => polling.current?.wake();

  const wasMissed = useRef(false);
  const markRead = useEffectEvent(async () => {
    wasMissed.current = false;
    wasMissed.current = !(await markThreadRead(ref));
  });

  const step = useEffectEvent(async () => {
    const news = await thread.refresh();
    const { messages, failure } = thread.get();
    if (!failure) outbox.compare(ref, messages);
    const ownEmail = outbox.get().user?.email;
    const isNewsOfOthers = news?.some(({ authorEmail }) => authorEmail !== ownEmail);
    // Marking as read failed before, but now the server answers again.
    const isMissed = wasMissed.current && !failure;
    if (isNewsOfOthers || isMissed) void markRead();
    return news !== null;
  });
  useEffect(() => void markRead(), []);

  const begin = useEffectEvent(() => {
    const hide = showThread(ref);
    const started = startPolling(() => step());
    polling.current = started;
    const stopListening = wakeOnNotification(ref, started.wake);
    return () => {
      hide();
      outbox.leave(ref);
      started.stop();
      stopListening();
      polling.current = null;
    };
  });
  useEffect(() => (isFocused ? begin() : undefined), [isFocused]);

  const readOn = useEffectEvent<Parameters<typeof watchDeliveries>[0]>(({ message, comment }) => {
    if (comment && isSameThread(message._thread, ref)) wake();
  });
  useEffect(() => watchDeliveries((delivery) => readOn(delivery)), []);

  return { thread, outbox, wake };
}

/** Polls at once when a push notification is about this thread. */
function wakeOnNotification({ id }: ThreadRef, wake: () => void): () => void {
  let isOver = false;
  let stop = () => {};
  void getNotificationsModule().then((service) => {
    if (isOver || !service) return;
    stop = service.onReceived(({ data }) => {
      if (String(data.resourceId ?? '') === id) wake();
    });
  });
  return () => {
    isOver = true;
    stop();
  };
}
