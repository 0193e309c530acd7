import { expect } from 'vitest';
import type { Phone } from './harness/phone.ts';
import { scene } from './harness/scene.ts';

const email = 'newcomer@example.com';

async function fillIn(phone: Phone, password = 'long enough') {
  await phone.type('Full name', 'New Comer');
  await phone.type('Email', email);
  await phone.type('Password', password);
  await phone.type('Repeat password', password);
}

/** Uses the keyboard only. The page scrolls to each field, which has to keep the focus. */
async function fillInWithKeys({ page }: Phone, password: string) {
  await page.getByLabel('Full name', { exact: true }).click();
  for (const keys of ['New Comer', 'Tab', email, 'Tab', password, 'Tab', 'Tab', password]) {
    await (keys === 'Tab' ? page.keyboard.press(keys) : page.keyboard.type(keys, { delay: 20 }));
  }
}

/** The box opens the document, which can be accepted only at its end. */
async function accept(phone: Phone, document: string) {
  await phone.tap(phone.page.getByRole('checkbox', { name: document }));
  const button = phone.page.getByRole('button', { name: 'I have read it, I agree' });
  expect(await button.isDisabled()).toBe(true);
  await phone.page.getByRole('heading').last().scrollIntoViewIfNeeded();
  await phone.page.mouse.move(200, 300);
  await phone.page.mouse.wheel(0, 5000);
  await button.tap();
  await phone.page.getByRole('checkbox', { name: document, checked: true }).waitFor();
}

async function acceptBoth(phone: Phone) {
  await accept(phone, 'Privacy Policy');
  await accept(phone, 'Terms of Service');
}

scene(
  'Each refusal of a registration says what is wrong and keeps what was typed',
  { route: '/register', height: 480 },
  async ({ phone, server }) => {
    await fillInWithKeys(phone, 'seven c');
    await phone.tap('Sign up');
    await phone.sees('Password must be at least 8 characters.');
    await fillIn(phone);
    await phone.tap('Sign up');
    await phone.sees('read and confirm both documents');

    await acceptBoth(phone);
    await phone.missesText('read and confirm both documents');
    await server.control.publishLegal({ privacy: 'p-2', terms: 't-2' });
    await phone.tap('Sign up');
    await phone.sees('The documents have been updated.');
    expect(await phone.page.getByRole('checkbox', { checked: true }).count()).toBe(0);
    expect(await phone.page.getByLabel('Full name').inputValue()).toBe('New Comer');

    await acceptBoth(phone);
    await phone.tap('Sign up');
    await phone.page.waitForURL('**/home');
  },
);

scene(
  'Whoever registers on the phone of somebody else stays signed in',
  { as: 'owner@example.com', route: '/register', height: 480 },
  async ({ phone }) => {
    const signedInUser = () =>
      phone.page.evaluate(() => JSON.parse(localStorage.getItem('secure:auth_user') ?? '{}').email);
    await fillIn(phone);
    await acceptBoth(phone);
    const answer = phone.page.waitForResponse('**/api/register');
    await phone.tap('Sign up');
    const { token: first } = await (await answer).json();
    await phone.page.waitForURL('**/home');
    const token = () => phone.page.evaluate(() => localStorage.getItem('secure:auth_token'));
    // A registration gives no refresh token, so the app renews its access token at the first call, before the
    // restart or after it.
    await phone.restart();
    await phone.page.waitForURL('**/home');
    await expect.poll(token).not.toBe(first);
    expect(await signedInUser()).toBe(email);
  },
);

scene(
  'Adding a friend without a confirmed address mails the link anew',
  {
    as: 'ada@example.org',
    seed: { people: [{ email: 'ada@example.org', verified: false }, { email: 'bo@example.org' }] },
  },
  async ({ phone, server }) => {
    await phone.go('/profile/friends');
    await phone.tap('Arkadaş ekle');
    await phone.type('E-posta', 'bo@example.org');
    await phone.tap('İstek gönder');
    await phone.sees('Doğrulama bağlantısını e-posta adresinize gönderdik.');
    expect(await server.control.mails('ada@example.org')).toHaveLength(1);
  },
);
