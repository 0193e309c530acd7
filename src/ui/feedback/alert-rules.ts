import { lowerTurkish } from '@/i18n';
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

/** The text to show. A string stays as it is, since it may be what somebody wrote; errors are reworded. */
export const wording = (value: unknown): string =>
  typeof value === 'string' ? value : userErrorMessage(value);

export function prepareAlert(
  title: string,
  message: unknown = '',
  buttons: AlertButton[] = [],
): AlertRequest {
  return { title, message: wording(message), buttons: buttons.length > 0 ? buttons : [DEFAULT_BUTTON] };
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
