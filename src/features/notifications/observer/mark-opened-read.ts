import { markServerRead } from '@/data/badges';
import { getToken } from '@/data/session';
import { notificationRoute } from '../routing';
import { conversationOf, type News, newsOf } from './news';

/**
 * What was opened from a toast or the phone's list is read, as if it had been opened from the app's own list. A push
 * doesn't name its notification, so all that tell the same of the same thing are read. A chat marks its own.
 */
export async function markOpenedRead(news: News): Promise<void> {
  const route = notificationRoute(news);
  if (!route || conversationOf(news) || !(await getToken())) return;
  await markServerRead((item) => item.type === news.type && notificationRoute(newsOf(item)) === route);
}
