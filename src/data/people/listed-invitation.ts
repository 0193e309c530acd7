import type { Id } from '../records';

/** The id of an invitation in the list of a workspace or resource. In the user's own: `ownInvitationId`. */
export const listedInvitationId = ({ _id, id, userId }: { _id?: Id; id?: Id; userId?: Id }): Id =>
  String(_id || id || userId || '');
