import { expect, test } from 'vitest';
import { demoSeed } from '../server/seed/demo.ts';
import { startTestServer } from '../server/testing.ts';
import { serverAddress, startPhone } from './host/phone.ts';

const password = 'a-demo-password';

test('The app starts on a phone, signs in and opens its screens', async () => {
  const server = await startTestServer(demoSeed(Date.now(), password));
  const phone = startPhone((request) =>
    request.url.startsWith(serverAddress)
      ? server.app.fetch(request)
      : Response.json({ data: { expoPushToken: 'push-token' } }),
  );
  const works = async (sign: string) => {
    await phone.sees(sign);
    expect(phone.faults()).toEqual([]);
  };

  await works('Welcome');
  await phone.type('Email', 'owner@example.com');
  await phone.type('Password', password);
  await phone.tap('Sign in');
  await works('Which page should the app open with?');
  await phone.tap('All');
  await works('Saturday market');

  phone.openLink(`/tasks/${server.ids.projects['Saturday market']}`);
  await works('Renew the permit');
  await phone.tap('Open task menu');
  await works('Close Task actions menu');
  phone.goBack();
  await phone.tap('Edit project name');
  await works('Cancel');
  phone.goBack();

  await phone.tap('Open menu');
  await works('Close menu');
  await phone.tap('Archive, 1');
  await works('Summer festival');
  phone.openLink('/trash');
  await works('Old price list');
  phone.openLink('/sync-issues');
  await works('Senkronizasyon sorunları');

  // The answer to a sign-in elsewhere: no screen opens for it.
  phone.openLink('/oauthredirect?code=1');
  await works('Senkronizasyon sorunları');
});
