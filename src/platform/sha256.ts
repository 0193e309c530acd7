import * as Crypto from 'expo-crypto';

/** The SHA-256 digest of a text, in hex. */
export const sha256 = (text: string): Promise<string> =>
  Crypto.digestStringAsync(Crypto.CryptoDigestAlgorithm.SHA256, text);
