import { api } from '@/data/api';
import type { AuthUser } from '@/data/records';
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

/** The profile as the server has it, for one open screen. Until it has been read there is nothing to edit. */
export function createProfile() {
  const state = createState<{ profile: UserProfile | null; wasTried: boolean }>({
    profile: null,
    wasTried: false,
  });
  let isReading = false;
  return {
    get: state.get,
    subscribe: state.subscribe,
    /** Reads it once; after a failure the next call tries again. */
    async load(): Promise<void> {
      if (isReading || state.get().profile) return;
      isReading = true;
      try {
        const user = await api.getMyProfile();
        state.set({ profile: profileOf(user) });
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
