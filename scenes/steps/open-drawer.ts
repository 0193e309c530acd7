import type { Phone } from '../harness/phone.ts';

/** On home, by the button at the top left: the one at the bottom right has the same name. */
export const openDrawer = (phone: Phone): Promise<void> =>
  phone.page.getByLabel('Open menu', { exact: true }).first().tap();
