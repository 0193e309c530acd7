import { largeOwner, largeSeed } from '../server/large.ts';
import { startTestServer } from '../server/testing.ts';
import { measure } from './measure.ts';

const { signIn } = await startTestServer(largeSeed(Date.now(), 'password'));
const { get } = await signIn(largeOwner);
const path = '/api/me/app-data?access=all';
const { body } = await get(path);

measure('App data with 10,000 tasks', {
  work: () => get(path),
  baseline: () => JSON.parse(JSON.stringify(body)),
  baselineName: 'writing and reading the same JSON',
});
