import { api } from '@/data/api';
import type { AuthUser } from '@/data/records';
import { getUser } from '@/data/session';
import { createState } from '@/data/state';

export type UserProfile = {
  email: string;
  fullName: string;
  phone: string;
  avatarUrl: string;
  hasPassword: boolean;
  /** The new address that waits to be confirmed. */
  pendingEmail: string;
};

const profileOf = (user: AuthUser): UserProfile => ({
  email: user.email ?? '',
  fullName: user.fullName ?? '',
  phone: user.phone ?? '',
  avatarUrl: user.avatarUrl ?? '',
  hasPassword: user.hasPassword !== false,
  pendingEmail: user.pendingEmailChange?.newEmail ?? '',
});

type ProfileState = {
  /** As the server has it. Until it has been read there is nothing to edit. */
  profile: UserProfile | null;
  /** As the device knows it from the sign-in. It is shown if the server can't be reached. */
  stored: UserProfile | null;
  wasTried: boolean;
  /** Why the last read failed; null if it didn't. */
  error: unknown;
};

/** The user's profile, for one open screen. */
export function createProfile() {
  const state = createState<ProfileState>({ profile: null, stored: null, wasTried: false, error: null });
  let isReading = false;
  return {
    get: state.get,
    subscribe: state.subscribe,
    /** Reads it once; after a failure the next call tries again. */
    async load(): Promise<void> {
      if (isReading || state.get().profile) return;
      isReading = true;
      try {
        const user = await getUser().catch(() => null);
        state.set({ stored: user && profileOf(user) });
        state.set({ profile: profileOf(await api.getMyProfile()), error: null });
      } catch (error) {
        state.set({ error });
        throw error;
      } finally {
        isReading = false;
        state.set({ wasTried: true });
      }
    },
    /** Applies fields that the server has accepted. */
    change: (fields: Partial<UserProfile>) =>
      state.set(({ profile }) => ({ profile: profile && { ...profile, ...fields } })),
  };
}

export type ProfileStore = ReturnType<typeof createProfile>;
