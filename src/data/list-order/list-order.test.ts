import { beforeEach, expect, test } from 'vitest';
import { device } from '@/platform/device.node';
import { API_URL } from '@/platform/settings';
import { startTestServer } from '../../../server/testing';
import { saveAuth } from '../session';
import { createListOrder } from './list-order';

/** The outcome of the next saves, in order. The server accepts all others. */
let fates: ('refuse' | 'take')[];

beforeEach(async () => {
  const server = await startTestServer({ people: [{ email: 'ada@example.org' }] });
  device.fetch = async (url, init) =>
    init.method === 'PUT' && fates.shift() === 'refuse'
      ? Response.json({ message: 'Hayır' }, { status: 500 })
      : server.app.request(url.slice(API_URL.length), init);
  const { session } = await server.signIn('ada@example.org');
  await saveAuth(session.token, session.user, session.refreshToken);
});

// Each time C goes to the front, then B does.
test.each([
  ['both are taken', ['take', 'take'], 'BCA'],
  ['only the first is refused', ['refuse', 'take'], 'BCA'],
  ['only the last is refused', ['take', 'refuse'], 'CA'],
  ['both are refused', ['refuse', 'refuse'], 'A'],
] as const)('Of two quick drags %s', async (_, outcome, left) => {
  fates = [...outcome];
  const order = createListOrder('projects');
  order.sync({ listOrders: { projects: [{ key: 'A', position: 2 }] } });
  const first = order.move(['B', 'C', 'A'], 'C', 'B');
  const second = order.move(['C', 'B', 'A'], 'B', 'C');
  order.sync({ listOrders: {} });
  const results = await Promise.allSettled([first, second]);
  expect(results.map(({ status }) => status === 'rejected')).toEqual(outcome.map((o) => o === 'refuse'));
  expect(order.getPlacements().map(({ key }) => key)).toEqual([...left]);
});
