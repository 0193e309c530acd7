import type { Api, Call } from '../calls.ts';
import { secretFrom } from '../env.ts';

const path = '/api/me/calendar-feed';

/** The link by which other calendars read one person's tasks. It is shown only once, when it is created. */
export function calendarFeedCalls(api: Api) {
  api.get(path, stateOf);

  api.post(path, ({ env, user }) => {
    const feed = { id: user.id, token: secretFrom(env), createdAt: env.stamp() };
    env.data.calendarFeeds.put(feed);
    const url = `${env.publicUrl}/calendar/${feed.token}.ics`;
    return { active: true, createdAt: feed.createdAt, url, webcalUrl: url.replace(/^https?:/, 'webcal:') };
  });

  api.delete(path, (call) => {
    call.env.data.calendarFeeds.delete(call.user.id);
    return stateOf(call);
  });
}

function stateOf({ env, user }: Call) {
  const feed = env.data.calendarFeeds.get(user.id);
  return { active: feed !== undefined, createdAt: feed?.createdAt ?? null };
}
