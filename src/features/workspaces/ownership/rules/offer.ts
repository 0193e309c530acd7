import type { WorkspaceMember } from '@/data/api';
import type { Id, IsoTime } from '@/data/records';
import { memberUserId } from '../../settings/rules/overview';

export type OwnershipTransferOffer = {
  toUserId?: Id | { _id?: Id } | null;
  expiresAt?: IsoTime | null;
};

/** The user to whom the workspace is offered, or "" without a valid offer. */
export function offeredTo(offer: OwnershipTransferOffer | null | undefined, now: number): Id {
  if (!offer?.toUserId) return '';
  const { toUserId, expiresAt } = offer;
  // An invalid date counts as expired.
  if (expiresAt && !(Date.parse(expiresAt) > now)) return '';
  return String((typeof toUserId === 'object' ? toUserId._id : toUserId) ?? '');
}

/** Who can take a workspace over: everybody active but its owner. */
export const heirs = (members: readonly WorkspaceMember[], ownId: Id): WorkspaceMember[] =>
  members.filter((member) => {
    const id = memberUserId(member);
    return (member.status ?? 'active') === 'active' && member.role !== 'owner' && id !== '' && id !== ownId;
  });

/** The name must match exactly, apart from blanks around it. */
export const confirmsName = (typed: string, name: string): boolean => typed.trim() === name.trim();
