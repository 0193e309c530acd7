import type { Id } from '../records';

/** Lists of a workspace's or a resource's invitations know them by other keys than one's own lists do. */
export const listedInvitationId = ({ _id, id, userId }: { _id?: Id; id?: Id; userId?: Id }): Id =>
  String(_id || id || userId || '');
