/*
 * Turns incoming news into toasts and drops repeats, which it knows by resource and text.
 */
import { useState } from 'react';
import { after } from '@/platform/clock';
import { useAppToast } from '@/ui/feedback';
import { shownText } from '@/ui/widgets';
import { notificationRoute } from '../routing';
import { useIsHiddenMessage } from '../useIsHiddenMessage';
import type { News } from './news';

const SHOWN_MS = 4200;
const REMEMBERED_MS = 60_000;

type ToastText = { title: string | undefined; body: string | undefined; suffix?: string };

/** Shows each notification once, even if it arrives both as a push and from polling. A tap opens its route. */
export function useNewsToast(
  open: (route: string, news: News) => void,
): (news: News, text: ToastText) => void {
  const showToast = useAppToast();
  const isHidden = useIsHiddenMessage();
  // The set lives as long as the component, and changing it causes no new render.
  const [recent] = useState(() => new Set<string>());

  return (news, { title, body = '', suffix = '' }) => {
    // Title and suffix aren't part of the key, so copies that differ only there count as one.
    const key = `${news.resourceId ?? ''}|${body}`;
    if (recent.has(key)) return;
    recent.add(key);
    // A repeat returns before this line and doesn't extend the time: 60 seconds after the first
    // toast the same text can show again.
    after(REMEMBERED_MS, () => recent.delete(key));
    const route = notificationRoute(news);
    const shown = isHidden(news) ? '' : shownText(body);
    showToast(shownText(title || 'Yeni bildirim'), (shown + suffix).trim(), {
      icon: 'notifications-outline',
      duration: SHOWN_MS,
      ...(route ? { onPress: () => open(route, news) } : {}),
    });
  };
}
