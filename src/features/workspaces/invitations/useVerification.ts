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

/** Has the server mail the link that verifies the user's address. */
export function useVerification(run: ReturnType<typeof useOneAction>['run']) {
  const showAlert = useAppAlert();
  const tellFailure = useFailureAlert();
  const tell = ({ title, verified, sent }: Texts, answer: { alreadyVerified?: boolean }) =>
    showAlert(title, answer.alreadyVerified === true ? verified : sent);
  const failed = (error: unknown) =>
    tellFailure('Doğrulama e-postası gönderilemedi', error, 'Lütfen tekrar deneyin.');

  return {
    send: () =>
      void run(VERIFICATION_KEY, {
        call: api.requestEmailVerification,
        done: (answer) => tell(ASKED_FOR, answer),
        failed,
      }),
    /**
     * For an invitation that can't be answered without a verified address. Doesn't use `run`, which is still
     * busy with the answer and would ignore this.
     */
    sendForInvitation: () => api.requestEmailVerification().then((answer) => tell(NEEDED, answer), failed),
  };
}
