import { useState } from 'react';
import { api } from '@/data/api';
import { codeOf } from '@/data/connection/failure';
import { typedEmail } from '@/data/people/typed-email';
import { useAppAlert, useAppToast, useFailureAlert } from '@/ui/feedback';
import { useUnsentInvitation } from '@/ui/hooks/useUnsentInvitation';
import { useVerification } from '../invitations/useVerification';
import { useOneAction } from '../parts/useOneAction';

/** The request that the user is about to send. Closing the dialog keeps the address. */
export function useAddFriend(refresh: () => Promise<void>) {
  const showAlert = useAppAlert();
  const showToast = useAppToast();
  const tellFailure = useFailureAlert();
  const [isOpen, setIsOpen] = useState(false);
  const { email: text, setEmail: setText, clearSent } = useUnsentInvitation('friend', null);
  const { busy, run } = useOneAction();
  const verification = useVerification(run);

  function sendRequest() {
    const email = typedEmail(text);
    if (busy) return;
    if (!email) return showAlert('Geçersiz e-posta', 'Geçerli bir e-posta adresi girin.');
    void run('send', {
      call: () => api.sendFriendRequest(email),
      done: () => {
        clearSent(text);
        setIsOpen(false);
        showToast('Arkadaşlık isteği gönderildi');
        return refresh();
      },
      failed: (error) =>
        codeOf(error) === 'EMAIL_VERIFICATION_REQUIRED'
          ? verification.sendForFriends()
          : tellFailure('İstek gönderilemedi', error, 'Lütfen tekrar deneyin.'),
    });
  }

  return {
    isOpen,
    open: () => setIsOpen(true),
    close: () => setIsOpen(false),
    text,
    setText,
    isSending: busy !== '',
    sendRequest,
  };
}

export type AddFriend = ReturnType<typeof useAddFriend>;
