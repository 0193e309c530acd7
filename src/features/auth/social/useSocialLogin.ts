import { useState } from 'react';
import { type AccountType, api, type LegalConsent } from '@/data/api';
import { enterSession } from '@/data/sign-in/sign-in';
import { useTranslation } from '@/i18n';
import { openAfterAuth } from '@/shell/pending-route';
import { getStartRoute } from '@/shell/start-page';
import { userErrorMessage } from '@/ui/feedback';

export type SocialAuthProps = {
  accountType?: AccountType;
  companyName?: string;
  consent?: LegalConsent | null;
  requireConsent?: boolean;
  router: Parameters<typeof openAfterAuth>[0];
  onError?: (text: string) => void;
};

type Provider = Parameters<typeof api.socialLogin>[0];
type Credential = Parameters<typeof api.socialLogin>[1];
export type SocialAuthProfile = NonNullable<Parameters<typeof api.socialLogin>[2]>;

/** The provider's answer; null if the user cancelled. */
export type ProviderAnswer = { credential: Credential; fullName?: string } | null;

/** Thrown if the server's answer has no token or no user. */
class NobodySignedIn extends Error {}

/** Signs in with a provider's credential. All providers share this step. */
export async function completeSocialLogin(
  provider: Provider,
  credential: Credential,
  profile: SocialAuthProfile,
  router: SocialAuthProps['router'],
): Promise<void> {
  const answer = await api.socialLogin(provider, credential, profile);
  if (!answer?.token || !answer.user) throw new NobodySignedIn();
  await enterSession(answer);
  await openAfterAuth(router, getStartRoute);
}

export function useSocialLogin(props: SocialAuthProps) {
  const { accountType = 'individual', companyName = '', consent, requireConsent, router, onError } = props;
  const { t, i18n } = useTranslation();
  const [isBusy, setIsBusy] = useState(false);
  const tell = (text: string) => onError?.(text);

  /** `ask` is the provider's own prompt. The form's values count as they are at the time of the press. */
  const signIn = async (provider: Provider, ask: () => Promise<ProviderAnswer>) => {
    if (isBusy) return;
    tell('');
    if (requireConsent && !consent) return tell(t('legal.consent.required'));
    setIsBusy(true);
    try {
      const answer = await ask().catch(() => {
        throw new Error(t(`auth.social.errors.${provider}`));
      });
      if (answer) {
        const profile = {
          accountType,
          companyName: companyName.trim(),
          ...(consent ? { consent, locale: i18n.language.slice(0, 2) } : {}),
          ...(answer.fullName ? { fullName: answer.fullName } : {}),
        };
        await completeSocialLogin(provider, answer.credential, profile, router);
      }
    } catch (failure) {
      tell(userErrorMessage(failure, t(`auth.social.errors.${provider === 'apple' ? 'apple' : 'failed'}`)));
    }
    setIsBusy(false);
  };

  return { isBusy, signIn };
}
