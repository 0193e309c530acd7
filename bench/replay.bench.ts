import type { AddressInfo } from 'node:net';
import { serve } from '@hono/node-server';
import { afterAll } from 'vitest';
import { device } from '@/platform/device.node';
import { API_URL } from '@/platform/settings';
import { largeOwner, largeSeed } from '../server/large.ts';
import { startPhone } from '../src/data/testing/phone.ts';
import { measure } from './measure.ts';

const CHANGES = 1000;

const seed = largeSeed(Date.now(), 'password');
const phone = await startPhone({ people: seed.people, projects: seed.projects?.slice(0, CHANGES / 50) });
await phone.signIn(largeOwner);

// The app and the baseline both send over a real connection, as a phone does.
const server = serve({ fetch: phone.server.app.fetch, port: 0, hostname: '127.0.0.1' });
await new Promise((resolve) => server.once('listening', resolve));
afterAll(() => void server.close());
const origin = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
device.fetch = (url, init) => fetch(url.replace(API_URL, origin), init);

const data = await phone.app.refreshAppData({ force: true });
const tasks = Object.values(data!.tasksByProject).flat();
const projectId = data!.projects[0]!._id;
let round = 0;

/** The baseline: sends the same changes without the app, one after another. */
const sendBare = (method: string, bodyOf: (index: number) => object) => async () => {
  const headers = {
    Authorization: `Bearer ${await phone.app.getToken()}`,
    'Content-Type': 'application/json',
  };
  for (let index = 0; index < CHANGES; index += 1) {
    const body = JSON.stringify(bodyOf(index));
    const key = { 'Idempotency-Key': `bare ${round} ${method} ${index}` };
    const response = await device.fetch(`${API_URL}/api/tasks`, {
      method,
      body,
      headers: { ...headers, ...key },
    });
    await response.text();
  }
};

async function queue(change: (index: number) => Promise<unknown>) {
  round += 1;
  phone.goOffline();
  for (let index = 0; index < CHANGES; index += 1) await change(index);
}

const edited = (index: number) => ({ id: tasks[index]!._id, title: `Title ${round}.${index}` });
const created = (index: number) => ({ projectId, title: `Task ${round}.${index}`, assignees: [] });

measure(`Sending ${CHANGES} queued edits (at most twice)`, {
  prepare: () => queue((index) => phone.app.api.updateTask(edited(index))),
  work: phone.goOnline,
  baseline: sendBare('PUT', edited),
  baselineName: 'the same requests bare',
  rounds: 3,
  warmUps: 1,
});

measure(`Sending ${CHANGES} queued creations`, {
  prepare: () => queue((index) => phone.app.api.createTask(created(index))),
  work: phone.goOnline,
  baseline: sendBare('POST', created),
  baselineName: 'the same requests bare',
  rounds: 3,
  warmUps: 1,
});
