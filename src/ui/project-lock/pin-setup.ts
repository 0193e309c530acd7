import type { TextIn } from '@/i18n';

/** Why the PIN is set: the first one, another one, or in place of one that was forgotten. */
export type PinSetupMode = 'create' | 'change' | 'reset';

export type SetupStep = 'current' | 'password' | 'new' | 'confirm';

const FIRST_STEP = { create: 'new', change: 'current', reset: 'password' } as const;

export type PinSetup = {
  step: SetupStep;
  digits: string;
  /** The current PIN, once it has been verified. */
  currentPin: string;
  password: string;
  /** The new PIN as typed the first time. */
  newPin: string;
  error: string;
  busy: boolean;
};

export const startSetup = (mode: PinSetupMode): PinSetup => ({
  step: FIRST_STEP[mode],
  digits: '',
  currentPin: '',
  password: '',
  newPin: '',
  error: '',
  busy: false,
});

/** The form after the server has refused a new PIN. The current PIN and the password stay filled in. */
export const afterRefusal = (setup: PinSetup, mode: PinSetupMode, code: unknown, error: string): PinSetup => {
  const step = code === 'PASSWORD_INVALID' ? 'password' : code === 'PIN_INVALID' ? FIRST_STEP[mode] : 'new';
  return { ...setup, step, error, digits: '', newPin: '', busy: false };
};

type SetupText = TextIn<'projectLock.setup'>;

/** The keys of a step's texts. */
export function setupTexts(step: SetupStep, mode: PinSetupMode): { title: SetupText; hint?: SetupText } {
  if (step === 'password') return { title: 'passwordTitle', hint: 'passwordHint' };
  if (step === 'new') {
    return mode === 'create' ? { title: 'createTitle', hint: 'createHint' } : { title: 'newTitle' };
  }
  return { title: step === 'current' ? 'currentTitle' : 'confirmTitle' };
}
