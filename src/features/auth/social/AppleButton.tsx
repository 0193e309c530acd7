import { View } from 'react-native';
import { codeOf } from '@/data/connection/failure';
import type { AppleSignIn } from '@/platform/identity/apple-sign-in';
import { appleFullName } from './apple-full-name';
import type { ProviderAnswer } from './useSocialLogin';

const GAVE_UP = 'ERR_REQUEST_CANCELED';

type Props = { apple: AppleSignIn; isBusy: boolean; onPress: (ask: () => Promise<ProviderAnswer>) => void };

export function AppleButton({ apple, isBusy, onPress }: Props) {
  const ask = async (): Promise<ProviderAnswer> => {
    try {
      const { identityToken, authorizationCode, fullName } = await apple.signIn();
      if (!identityToken) throw new Error();
      return { credential: { identityToken, authorizationCode }, fullName: appleFullName(fullName) };
    } catch (failure) {
      if (codeOf(failure) === GAVE_UP) return null;
      throw failure;
    }
  };
  return (
    <View style={{ height: 52, opacity: isBusy ? 0.55 : 1, pointerEvents: isBusy ? 'none' : 'auto' }}>
      <apple.Button onPress={() => onPress(ask)} />
    </View>
  );
}
