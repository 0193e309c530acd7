import { expect } from 'vitest';
import { demoSeed } from '../../server/seed/demo.ts';
import { startTestServer } from '../../server/testing.ts';
import { serverAddress, startPhone } from './phone.ts';

const password = 'a-demo-password';

/** A phone on which the app starts for the first time. */
export async function firstStart(letters = 1) {
  const server = await startTestServer(demoSeed(Date.now(), password));
  const network = (request: Request) =>
    request.url.startsWith(serverAddress)
      ? server.app.fetch(request)
      : Response.json({ data: { expoPushToken: 'push-token' } });
  const phone = startPhone(network, undefined, letters);
  phone.openApp();
  /** The screen with this text is there, and nothing has gone wrong so far. */
  const shows = async (text: string) => {
    await phone.sees(text);
    expect(phone.faults()).toEqual([]);
  };
  await shows('Welcome');
  await phone.type('Email', 'owner@example.com');
  await phone.typeAndReturn('Password', password);
  await shows('Which page should the app open with?');
  await phone.tap('All');
  await shows('Saturday market');
  return { phone, server, shows, project: `/tasks/${server.ids.projects['Saturday market']}` };
}
