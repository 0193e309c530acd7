import { setTimeout as wait } from 'node:timers/promises';
import { expect, test } from 'vitest';
import { firstStart } from './host/first-start.ts';

// Android raises no keyboard for a field that has the focus before its window has.
test('A window that opens with a field has its keyboard up', async () => {
  const { phone, project } = await firstStart();
  const opens = async (...buttons: string[]) => {
    for (const name of buttons) await phone.tap(name);
    await expect.poll(phone.hasKeyboard).toBe(true);
    phone.goBack();
    await expect.poll(phone.hasKeyboard).toBe(false);
  };
  phone.openLink('/home');
  await phone.sees('See calendar');
  await phone.tap('Open menu');
  await phone.sees('Close menu');
  await opens('Add', 'Task');
  phone.openLink(project);
  await phone.sees('Renew the permit');
  await opens('Open task menu', "I'm stuck / ask for help");
});

test('The line that somebody writes in a note stays above the keyboard', async () => {
  const { phone, project } = await firstStart();
  phone.openLink(project);
  await phone.sees('Renew the permit');
  await phone.tap('Add');
  await phone.tap('Note');
  await expect.poll(phone.hasKeyboard).toBe(true);
  await wait(1000);
  const before = phone.scrolls();
  await phone.paste('Add a note', '\n'.repeat(30));
  await expect.poll(phone.scrolls).toBeGreaterThan(before);
});

test('The keyboard closes when a form is sent, and covers no answer', async () => {
  const { phone } = await firstStart();
  phone.openLink('/register');
  await phone.typeAndReturn('Repeat password', 'long enough');
  await phone.sees('Please fill in all fields.');
  expect(phone.hasKeyboard()).toBe(false);
  phone.openLink('/forgot-password');
  await phone.sees('Send the link');
  await phone.typeAndReturn('Email', 'owner');
  await phone.sees('Enter a valid email address.');
  expect(phone.hasKeyboard()).toBe(false);
});
