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
