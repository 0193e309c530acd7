import type { Id } from '../records';

/** The id of an invitation as a workspace or resource lists it. One's own lists have it in other fields. */
export const listedInvitationId = ({ _id, id, userId }: { _id?: Id; id?: Id; userId?: Id }): Id =>
  String(_id || id || userId || '');
