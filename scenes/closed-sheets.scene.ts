import { expect } from 'vitest';
import { scene } from './harness/scene.ts';
import { settle } from './harness/settle.ts';
import { as, form, type Place, type Route, seed, tapAll, timesShown } from './steps/put-away.ts';

const menu: Route = ({ projects }) => `/tasks/${projects.Menu}`;
const shop: Route = ({ projects }) => `/tasks/${projects.Shop}`;
const settings: Route = ({ workspaces }) => `/workspaces/${workspaces.Bakery}/settings`;

type Sheet = Place & {
  /** Where "Cancel" gives a text up: what is tapped then, until its field is open again. */
  afterCancel?: Place['open'];
  /** A tap beside it doesn't close it. */
  needsKey?: boolean;
};

const sheets: Record<string, Sheet> = {
  'What blocks a task': form(shop, 'Blocker note', 'Open task menu', "I'm stuck / ask for help"),
  'What is wrong with a task': {
    ...form(
      menu,
      'What needs to be fixed? (required)',
      'Open task menu',
      'Approval & submit',
      'Request changes',
    ),
    afterCancel: ['Request changes'],
  },
  'A reminder': {
    ...form(() => '/reminders', 'Title *', 'Create new content'),
    needsKey: true,
    afterCancel: ['Create new content'],
  },
  'An address': form(menu, 'Share or invite by email', 'Share project'),
  'A team': {
    ...form(settings, 'Name', 'Create a new team'),
    afterCancel: ['Create a new team'],
  },
};
for (const [name, { route, open, field, needsKey, afterCancel }] of Object.entries(sheets)) {
  scene(`${name} is there again after its sheet was closed`, { as, seed }, async ({ phone, server }) => {
    await phone.go(route(server.ids));
    await tapAll(phone, open);
    await phone.type(field!, 'Zebra');
    // While it slides in, the place beside it does too.
    await settle(phone.page);
    if (needsKey) await phone.page.keyboard.press('Escape');
    else await phone.page.mouse.click(200, 20);
    await expect.poll(() => timesShown(phone, 'Zebra')).toBe(0);
    await tapAll(phone, open);
    await expect.poll(() => timesShown(phone, 'Zebra')).toBeGreaterThan(0);
    if (!afterCancel) return;
    await phone.tap('Cancel');
    await tapAll(phone, afterCancel);
    expect(await timesShown(phone, 'Zebra')).toBe(0);
  });
}
