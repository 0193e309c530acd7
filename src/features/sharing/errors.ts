/*
 * Turns a failed share request into the key of a text for the user. The error's code is looked up
 * in the general table, then in the one for teams, and a code found in neither gives the advice to
 * try again.
 */
import { codeOf } from '@/data/connection/failure';
import { ownEntry } from '@/data/own-entry';
import type { TextKey } from '@/i18n';

export const SHARE_ERROR_KEYS: Record<string, TextKey> = {
  SHARE_FORBIDDEN: 'resourceShare.errors.shareForbidden',
  SHARE_ESCALATION_FORBIDDEN: 'resourceShare.errors.shareEscalationForbidden',
  INVALID_SHARE_PERMISSIONS: 'resourceShare.errors.invalidPermissions',
  INVALID_SHARE_RECIPIENTS: 'resourceShare.errors.invalidRecipients',
  SHARE_RECIPIENT_NOT_FOUND: 'resourceShare.errors.recipientNotFound',
  SELF_SHARE: 'resourceShare.errors.selfShare',
  INVITATION_EXISTS: 'resourceShare.errors.invitationExists',
};

export const TEAM_SHARE_ERROR_KEYS: Record<string, TextKey> = {
  TEAM_SHARE_FORBIDDEN: 'teamShare.errors.teamShareForbidden',
  INVALID_SHARE_TEAMS: 'teamShare.errors.invalidTeams',
  TEAM_SHARE_NOT_FOUND: 'teamShare.errors.teamShareNotFound',
};

/** The key of the text that tells the user why sharing failed. */
export function shareErrorKey(error: unknown): TextKey {
  // `TEAM_SHARE_NOT_FOUND`, for example, misses the first table and yields
  // `teamShare.errors.teamShareNotFound` from the second.
  const code = codeOf(error);
  return (
    ownEntry(SHARE_ERROR_KEYS, code) ??
    ownEntry(TEAM_SHARE_ERROR_KEYS, code) ??
    'resourceShare.errors.tryAgain'
  );
}
