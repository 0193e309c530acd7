import { folded } from '@/data/identity';
import { composePhone, type PhoneNumber, splitPhone } from '../phone/phone-number';
import type { UserProfile } from './profile-store';

/** The texts of the edit card. */
export type ProfileForm = { fullName: string; email: string; phone: PhoneNumber };

export const formOf = ({ fullName, email, phone }: UserProfile): ProfileForm => ({
  fullName,
  email: folded(email),
  phone: splitPhone(phone),
});

/**
 * Only the edited fields. Others may have changed elsewhere, and a phone number that `splitPhone` can't read
 * would be deleted.
 */
export function editedFields(form: ProfileForm, profile: UserProfile): { fullName?: string; phone?: string } {
  const fullName = form.fullName.trim();
  const phone = composePhone(form.phone);
  return {
    ...(fullName === profile.fullName ? {} : { fullName }),
    ...(phone === composePhone(splitPhone(profile.phone)) ? {} : { phone }),
  };
}

/** The address that was typed, or null while it is the account's own. */
export function editedEmail(form: ProfileForm, profile: UserProfile): string | null {
  const email = folded(form.email);
  return email === folded(profile.email) ? null : email;
}
