import type { AppleName } from '@/platform/identity/apple-sign-in';

export const appleFullName = (name: AppleName | null | undefined): string =>
  [name?.givenName, name?.middleName, name?.familyName].filter(Boolean).join(' ').trim();
