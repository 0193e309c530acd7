import { FIELD_LIMITS } from './field-limits';

/**
 * What a list or a bubble draws of a text. Stored ones may be so long that drawing them whole would stop the app.
 * Only an editor gets those whole.
 */
export const shownText = (text = ''): string =>
  text.length > FIELD_LIMITS.chatMessage ? `${text.slice(0, FIELD_LIMITS.chatMessage)}…` : text;
