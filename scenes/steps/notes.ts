import type { Phone } from '../harness/phone.ts';

/** The text of the open note, once one can write in it: it shows a moment earlier, and a tap then gives no caret. */
export const text = ({ page }: Pick<Phone, 'page'>) =>
  page.frameLocator('iframe').last().locator('.ProseMirror[contenteditable=true]');
