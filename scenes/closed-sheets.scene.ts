import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';
import { as, form, type Place, seed, tapAll, timesShown } from './steps/put-away.ts';

const sheets: Record<string, Place> = {
  'What blocks a task': form(
    ({ projects }) => `/tasks/${projects.Shop}`,
    'Blocker note',
    'Open task menu',
    "I'm stuck / ask for help",
  ),
  'What is wrong with a task': form(
    ({ projects }) => `/tasks/${projects.Menu}`,
    'What needs to be fixed? (required)',
    'Open task menu',
    'Approval & submit',
    'Request changes',
  ),
  'A team': form(
    ({ workspaces }) => `/workspaces/${workspaces.Bakery}/settings`,
    'Name',
    'Create a new team',
  ),
};
for (const [name, { route, open, field }] of Object.entries(sheets)) {
  scene(
    `${name} is there again after a tap beside the sheet, until it is given up`,
    { as, seed },
    async ({ phone, server }) => {
      await phone.go(route(server.ids));
      await tapAll(phone, open);
      await phone.type(field!, 'Zebra');
      // While it slides in, the place beside it does too.
      await settle(phone.page);
      await phone.page.mouse.click(200, 20);
      await expect.poll(() => timesShown(phone, 'Zebra')).toBe(0);
      await tapAll(phone, open);
      await expect.poll(() => timesShown(phone, 'Zebra')).toBe(1);
      if (name === 'What blocks a task') return;
      await phone.tap('Cancel');
      await tapAll(phone, name === 'A team' ? open : ['Request changes']);
      expect(await timesShown(phone, 'Zebra')).toBe(0);
    },
  );
}
