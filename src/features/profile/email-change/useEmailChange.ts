import { useState } from 'react';
import { api } from '@/data/api';
import { useTranslation } from '@/i18n';
import { userErrorMessage } from '@/ui/feedback';
import type { UserProfile } from '../overview/profile-store';
import { emailChangeError } from './error-text';

type Options = {
  newEmail: string;
  hasPassword: boolean;
  /** The other edited fields, saved by the same request. */
  changes: Partial<UserProfile>;
  onSent: (changes: Partial<UserProfile> & { pendingEmail: string }) => void;
};

/** Requests a new address. The user proves who they are by a password, or by a code if they have none. */
export function useEmailChange({ newEmail, hasPassword, changes, onSent }: Options) {
  const { t } = useTranslation();
  const [proof, setProof] = useState('');
  const [error, setError] = useState('');
  const [isSubmitting, setIsSubmitting] = useState(false);
  const [code, setCode] = useState<'unsent' | 'sending' | 'sent'>('unsent');

  async function sendEmailChangeCode() {
    if (code === 'sending') return;
    const before = code;
    setCode('sending');
    setError('');
    try {
      await api.sendReauthCode('change_email');
      setCode('sent');
    } catch (failure) {
      setError(userErrorMessage(failure, t('profile.emailChange.errors.generic')));
      setCode(before);
    }
  }

  async function submitEmailChange() {
    if (isSubmitting || !proof.trim()) return;
    setIsSubmitting(true);
    setError('');
    try {
      const { emailChange } = await api.requestEmailChange({
        ...changes,
        newEmail,
        ...(hasPassword ? { currentPassword: proof } : { emailCode: proof.trim() }),
      });
      onSent({ ...changes, pendingEmail: emailChange?.pendingEmail || newEmail });
    } catch (failure) {
      setError(emailChangeError(failure, t));
      setIsSubmitting(false);
    }
  }

  return { proof, setProof, error, isSubmitting, code, sendEmailChangeCode, submitEmailChange };
}
