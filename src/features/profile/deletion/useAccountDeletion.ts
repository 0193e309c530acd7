import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { api } from '@/data/api';
import { codeOf } from '@/data/connection/failure';
import { folded } from '@/data/identity';
import { getUser } from '@/data/session';
import { DEFAULT_GRACE_DAYS, deleteAccount } from '@/data/sign-in/account-deletion';
import { useTranslation } from '@/i18n';
import { useDeletionNotice } from '@/shell/useDeletionNotice';
import { useSignOut } from '@/shell/useSignOut';
import { useAppAlert, userErrorMessage } from '@/ui/feedback';
import { useLoad } from '@/ui/hooks/useLoad';

async function readStatus() {
  const [status, user] = await Promise.all([api.getAccountDeletion(), getUser()]);
  return { ...status, email: folded(user?.email) };
}

/** What stands in the way of a deletion, and the deletion itself. */
export function useAccountDeletion() {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const tellOfDeletion = useDeletionNotice();
  const signOut = useSignOut();
  const [typed, setTyped] = useState('');
  const [error, setError] = useState('');
  const [isSubmitting, setIsSubmitting] = useState(false);

  async function load() {
    setError('');
    try {
      return await readStatus();
    } catch (failure) {
      setError(userErrorMessage(failure, t('accountDeletion.errors.load')));
      throw failure;
    }
  }

  const { data, isLoading, reload } = useLoad(load, { when: useIsFocused() });

  const days = data?.graceDays || DEFAULT_GRACE_DAYS;
  const needsPassword = data?.requiresPassword === true;
  const email = data?.email ?? '';
  const isConfirmed = needsPassword ? typed !== '' : email !== '' && folded(typed) === email;
  const maySubmit = data?.canDelete === true && isConfirmed && !isSubmitting;

  async function leave(purgeAfter: string | undefined) {
    // The server has already ended the sign-in, so carry on even if this fails.
    await signOut().catch((error) => console.error('Oturum kapatılamadı:', error));
    tellOfDeletion(purgeAfter);
  }

  async function submit() {
    setIsSubmitting(true);
    setError('');
    try {
      const proof = needsPassword ? { password: typed } : { confirmation: folded(typed) };
      await leave(await deleteAccount(proof));
    } catch (failure) {
      const code = codeOf(failure);
      if (code === 'OWNED_WORKSPACES_REQUIRE_ACTION') await reload();
      else if (code === 'INVALID_PASSWORD') setError(t('accountDeletion.errors.password'));
      else if (code === 'ACCOUNT_DELETION_CONFIRMATION_MISMATCH') {
        setError(t('accountDeletion.errors.confirmation'));
      } else setError(userErrorMessage(failure, t('accountDeletion.errors.generic')));
    }
    setIsSubmitting(false);
  }

  return {
    status: data,
    isLoading,
    days,
    needsPassword,
    email,
    typed,
    type(text: string) {
      setTyped(text);
      setError('');
    },
    error,
    isSubmitting,
    maySubmit,
    confirmDelete() {
      if (!maySubmit) return;
      showAlert(t('accountDeletion.confirmTitle'), t('accountDeletion.confirmMessage', { days }), [
        { text: t('common.cancel'), style: 'cancel' },
        { text: t('accountDeletion.action'), style: 'destructive', onPress: () => void submit() },
      ]);
    },
  };
}
