import type { AccountType, LegalConsent } from '@/data/api';

export type RegistrationForm = {
  accountType: AccountType;
  fullName: string;
  email: string;
  companyName: string;
  password: string;
  confirmation: string;
};

export const EMPTY_FORM: RegistrationForm = {
  accountType: 'individual',
  fullName: '',
  email: '',
  companyName: '',
  password: '',
  confirmation: '',
};

const SHORTEST_PASSWORD = 8;

/** The key of the text that names the first mistake, or null. */
export function firstMistake(form: RegistrationForm, consent: LegalConsent | null) {
  const { accountType, fullName, email, companyName, password, confirmation } = form;
  const needed = [fullName.trim(), email.trim(), password, confirmation];
  if (accountType === 'company') needed.push(companyName.trim());
  if (needed.includes('')) return 'auth.register.errors.required';
  if (!email.includes('@')) return 'auth.register.errors.invalidEmail';
  if (password.length < SHORTEST_PASSWORD) return 'auth.register.errors.shortPassword';
  if (password !== confirmation) return 'auth.register.errors.passwordMismatch';
  return consent ? null : 'legal.consent.required';
}
