import type { Id } from '../records';

/** The id of an invitation that a workspace or record lists. For the user's own list: `ownInvitationId`. */
export const listedInvitationId = ({ _id, id, userId }: { _id?: Id; id?: Id; userId?: Id }): Id =>
  String(_id || id || userId || '');
