import { lowerTurkish } from '@/i18n';
import { isTechnicalMessage } from './technical-message';
import { userErrorMessage } from './user-error-message';

export type AlertButton = {
  text: string;
  style?: 'cancel' | 'destructive' | 'default';
  /** Runs after the dialog has closed. */
  onPress?: () => unknown;
};

export type AlertRequest = { title: string; message: string; buttons: AlertButton[] };

export type AlertKind = 'delete' | 'edit' | 'confirm' | 'info';

const DEFAULT_BUTTON: AlertButton = { text: 'Tamam' };

const EDIT_WORDS = /düzen|güncelle|değiştir|kaydet/;

/** The text to show: errors and technical texts are replaced by a sentence for users. */
export function wording(value: unknown): string {
  const text = typeof value === 'string' ? value : userErrorMessage(value);
  return isTechnicalMessage(text) ? userErrorMessage(text) : text;
}

export function prepareAlert(
  title: string,
  message: unknown = '',
  buttons: AlertButton[] = [],
): AlertRequest {
  // A question keeps the caller's text. Anything that isn't a string is always reworded.
  const isQuestion = buttons.length > 1;
  return {
    title,
    message: isQuestion && typeof message === 'string' ? message : wording(message),
    buttons: buttons.length > 0 ? buttons : [DEFAULT_BUTTON],
  };
}

export function alertKind({ title, message, buttons }: AlertRequest): AlertKind {
  if (buttons.some((button) => button.style === 'destructive')) return 'delete';
  if (EDIT_WORDS.test(lowerTurkish(`${title} ${message}`))) return 'edit';
  return buttons.length > 1 ? 'confirm' : 'info';
}

/** Of two buttons, "cancel" stands on the left. */
export function orderButtons(buttons: AlertButton[]): AlertButton[] {
  const [first, second] = buttons;
  const swap = buttons.length === 2 && second?.style === 'cancel' && first?.style !== 'cancel';
  return swap ? [...buttons].reverse() : buttons;
}

export const hasWayOut = (request: AlertRequest): boolean =>
  request.buttons.some((button) => button.style === 'cancel');
