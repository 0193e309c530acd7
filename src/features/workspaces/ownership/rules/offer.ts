import type { WorkspaceMember } from '@/data/api';
import type { Id, IsoTime } from '@/data/records';
import { memberUserId } from '../../settings/rules/overview';

export type OwnershipTransferOffer = {
  toUserId?: Id | { _id?: Id } | null;
  expiresAt?: IsoTime | null;
};

/** The user whom an offer still waits for, or "". */
export function offeredTo(offer: OwnershipTransferOffer | null | undefined, now: number): Id {
  if (!offer?.toUserId) return '';
  const { toUserId, expiresAt } = offer;
  // A date that can't be read is never later.
  if (expiresAt && !(Date.parse(expiresAt) > now)) return '';
  return String((typeof toUserId === 'object' ? toUserId._id : toUserId) ?? '');
}

/** Who can take a workspace over: everybody active but its owner. */
export const heirs = (members: readonly WorkspaceMember[], ownId: Id): WorkspaceMember[] =>
  members.filter((member) => {
    const id = memberUserId(member);
    return (member.status ?? 'active') === 'active' && member.role !== 'owner' && id !== '' && id !== ownId;
  });

/** Only blanks around the name are forgiven. */
export const confirmsName = (typed: string, name: string): boolean => typed.trim() === name.trim();
