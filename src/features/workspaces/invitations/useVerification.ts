import { api } from '@/data/api';
import { useAppAlert, useFailureAlert } from '@/ui/feedback';
import type { useOneAction } from '../parts/useOneAction';

export const VERIFICATION_KEY = 'email-verification';

type Texts = { title: string; verified: string; sent: string };

const ASKED_FOR: Texts = {
  title: 'E-posta doğrulaması',
  verified: 'E-posta adresiniz zaten doğrulanmış. Sayfayı yenileyebilirsiniz.',
  sent: 'Doğrulama bağlantısını e-posta adresinize gönderdik.',
};

const NEEDED: Texts = {
  title: 'E-posta doğrulaması gerekli',
  verified: 'E-posta adresiniz doğrulandı. Daveti yeniden kabul edin.',
  sent: 'Doğrulama bağlantısını e-posta adresinize gönderdik. Bağlantıyı açtıktan sonra daveti yeniden kabul edin.',
};

const NEEDED_FOR_FRIENDS: Texts = { ...ASKED_FOR, title: NEEDED.title };

/** Asks the server to mail a link that verifies the user's address. */
export function useVerification(run: ReturnType<typeof useOneAction>['run']) {
  const showAlert = useAppAlert();
  const tellFailure = useFailureAlert();
  const tell = ({ title, verified, sent }: Texts, answer: { alreadyVerified?: boolean }) =>
    showAlert(title, answer.alreadyVerified === true ? verified : sent);
  const failed = (error: unknown) =>
    tellFailure('Doğrulama e-postası gönderilemedi', error, 'Lütfen tekrar deneyin.');

  const sendFor = (texts: Texts) => () =>
    api.requestEmailVerification().then((answer) => tell(texts, answer), failed);

  return {
    send: () =>
      void run(VERIFICATION_KEY, {
        call: api.requestEmailVerification,
        done: (answer) => tell(ASKED_FOR, answer),
        failed,
      }),
    /**
     * For an invitation or a friend request that was refused for want of a verified address. They don't use `run`:
     * it is still busy with that action, and would ignore a second one.
     */
    sendForInvitation: sendFor(NEEDED),
    sendForFriends: sendFor(NEEDED_FOR_FRIENDS),
  };
}
