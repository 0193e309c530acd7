import { api } from '@/data/api';
import { useAppAlert, useFailureAlert } from '@/ui/feedback';
import type { useOneAction } from '../parts/useOneAction';

export const VERIFICATION_KEY = 'email-verification';

type Texts = { title: string; verified: string; sent: string; failed: string; tryAgain?: string };

const ASKED_FOR: Texts = {
  title: 'E-posta doğrulaması',
  verified: 'E-posta adresiniz zaten doğrulanmış. Sayfayı yenileyebilirsiniz.',
  sent: 'Doğrulama bağlantısını e-posta adresinize gönderdik.',
  failed: 'Doğrulama e-postası gönderilemedi',
  tryAgain: 'Lütfen tekrar deneyin.',
};

const NEEDED: Texts = {
  ...ASKED_FOR,
  title: 'E-posta doğrulaması gerekli',
  verified: 'E-posta adresiniz doğrulandı. Daveti yeniden kabul edin.',
  sent: 'Doğrulama bağlantısını e-posta adresinize gönderdik. Bağlantıyı açtıktan sonra daveti yeniden kabul edin.',
};

const NEEDED_FOR_FRIENDS: Texts = { ...ASKED_FOR, title: NEEDED.title };

/** Asks the server to mail a link that verifies the user's address, and says so in the given words. */
export function useVerificationLink() {
  const showAlert = useAppAlert();
  const tellFailure = useFailureAlert();
  return ({ title, verified, sent, failed, tryAgain }: Texts) =>
    api.requestEmailVerification().then(
      (answer) => showAlert(title, answer.alreadyVerified === true ? verified : sent),
      (error) => tellFailure(failed, error, tryAgain),
    );
}

export function useVerification(run: ReturnType<typeof useOneAction>['run']) {
  const sendLink = useVerificationLink();
  const sendFor = (texts: Texts) => () => sendLink(texts);
  const nothing = () => {};
  return {
    send: () => void run(VERIFICATION_KEY, { call: sendFor(ASKED_FOR), done: nothing, failed: nothing }),
    /**
     * For an invitation or a friend request that was refused for want of a verified address. They don't use `run`:
     * it is still busy with that action, and would ignore a second one.
     */
    sendForInvitation: sendFor(NEEDED),
    sendForFriends: sendFor(NEEDED_FOR_FRIENDS),
  };
}
