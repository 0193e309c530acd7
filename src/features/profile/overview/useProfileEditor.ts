import { useState } from 'react';
import { api } from '@/data/api';
import { isSame } from '@/data/is-same';
import { getRememberedUser, saveRememberedUser } from '@/data/session';
import { createUnsent } from '@/data/unsent';
import { useTranslation } from '@/i18n';
import { useAppAlert, useFailureAlert } from '@/ui/feedback';
import { editedEmail, editedFields, formOf, type ProfileForm } from './profile-form';
import type { ProfileStore, UserProfile } from './profile-store';

/** Lets the sign-in form greet the user by the new name. */
async function rememberName({ email }: UserProfile, fullName: string): Promise<void> {
  if (await getRememberedUser()) await saveRememberedUser({ email, fullName });
}

/** Only the edited fields: the others may change elsewhere before these are saved. */
type Edits = Partial<ProfileForm>;
const unsentEdits = createUnsent<Edits>('profile');
const OWN = '';

/** The state of the edit card, which is open while there is a form. */
export function useProfileEditor(store: ProfileStore, profile: UserProfile | null) {
  const { t } = useTranslation();
  const showAlert = useAppAlert();
  const tellFailure = useFailureAlert();
  const [unsent] = useState(unsentEdits);
  const [edits, setEdits] = useState<Edits | null>(() => unsent.get(OWN) ?? null);
  const form: ProfileForm | null = edits && profile && { ...formOf(profile), ...edits };
  const [isSaving, setIsSaving] = useState(false);
  /** The new address, while the user has to prove who they are. */
  const [newEmail, setNewEmail] = useState<string | null>(null);

  function close() {
    unsent.delete(OWN);
    setEdits(null);
  }

  async function doSave(changes: ReturnType<typeof editedFields>, before: UserProfile) {
    const sent = unsent.get(OWN);
    setIsSaving(true);
    try {
      await api.updateProfile(changes);
      store.change(changes);
      // What was typed meanwhile isn't saved yet: the card stays open.
      if (isSame(unsent.get(OWN), sent)) close();
      if (changes.fullName !== undefined) {
        await rememberName(before, changes.fullName).catch(() => undefined);
      }
    } catch (error) {
      tellFailure(t('profile.errors.saveFailed'), error);
    }
    setIsSaving(false);
  }

  return {
    form,
    isSaving,
    newEmail,
    open: () => setEdits(unsent.get(OWN) ?? {}),
    edit(fields: Edits) {
      const next = { ...unsent.get(OWN), ...fields };
      unsent.set(OWN, next);
      setEdits(next);
    },
    cancelEditing() {
      if (!isSaving) close();
    },
    handleSave() {
      if (isSaving || !form || !profile) return;
      const changes = editedFields(form, profile);
      const email = editedEmail(form, profile);
      if (email === null) {
        if (Object.keys(changes).length > 0) void doSave(changes, profile);
        else close();
      } else if (email.includes('@')) setNewEmail(email);
      else showAlert(t('profile.alerts.invalidEmailTitle'), t('profile.alerts.invalidEmailMessage'));
    },
    closeReauth: () => setNewEmail(null),
    /** The server has saved the other changes already. The address changes when the user opens the link in the mail. */
    emailChangeSent(changes: Partial<UserProfile> & { pendingEmail: string }) {
      store.change(changes);
      setNewEmail(null);
      close();
      const email = changes.pendingEmail;
      showAlert(t('profile.emailChange.sentTitle'), t('profile.emailChange.sentMessage', { email }));
    },
  };
}

export type ProfileEditor = ReturnType<typeof useProfileEditor>;
