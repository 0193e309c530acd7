/*
 * Opens support tickets, reads them and adds messages and attachments. Messages and attachments
 * are sent below a ticket's address, so the ticket must be created first to have an id. Creating,
 * writing and reopening yield the ticket itself, but an upload yields only an `Ok`: read the
 * ticket again afterwards if its new state matters.
 */
import type { Id, IsoTime } from '../records';
import {
  dataOrBody,
  type Fields,
  get,
  type Ok,
  ONLINE_ONLY,
  path,
  type Saving,
  send,
  UNMERGED,
} from './call';

type SupportTicketStatus =
  'new' | 'in_review' | 'waiting_user' | 'in_progress' | 'resolved' | 'closed' | 'rejected' | 'duplicate';

export type SupportTicketMessage = {
  id: Id;
  /** A reply comes from the staff. */
  kind: 'message' | 'reply';
  author?: { name?: string };
  body: string;
  createdAt: IsoTime;
};

/**
 * Identified by `id`, where tasks and reminders have `_id`. `messages` is optional, so a missing
 * list doesn't prove that nothing was written.
 */
export type SupportTicket = {
  id: Id;
  number?: string | number;
  subject: string;
  description?: string;
  status: SupportTicketStatus;
  workspace?: { name: string } | null;
  messages?: SupportTicketMessage[];
  createdAt: IsoTime;
};

const ticket = dataOrBody<SupportTicket>;

export const getSupportTickets = () =>
  get('/api/support/tickets', UNMERGED).then(dataOrBody<SupportTicket[]>);
export const getSupportTicket = (ticketId: Id) =>
  get(path`/api/support/tickets/${ticketId}`, UNMERGED).then(ticket);

/**
 * `saving` is spread after ONLINE_ONLY, so an option that the caller sets there wins.
 */
export const createSupportTicket = (fields: Fields, saving?: Saving) =>
  send('POST', '/api/support/tickets', fields, { ...ONLINE_ONLY, ...saving }).then(ticket);

/**
 * Yields the ticket and not the new message, which must be looked up in `messages`.
 */
export const addSupportMessage = (ticketId: Id, body: string, saving?: Saving) =>
  send('POST', path`/api/support/tickets/${ticketId}/messages`, { body }, { ...ONLINE_ONLY, ...saving }).then(
    ticket,
  );

export const reopenSupportTicket = (ticketId: Id) =>
  send('POST', path`/api/support/tickets/${ticketId}/reopen`, undefined, ONLINE_ONLY).then(ticket);

/** `data` is a data URL. */
export type SupportAttachmentPayload = { name: string; type: string; data: string };

/**
 * Takes one file for each call, with its content inside the body. In base64, 3 MB of file become 4
 * MB of text.
 */
export const uploadSupportAttachment = (
  ticketId: Id,
  attachment: SupportAttachmentPayload,
  saving?: Saving,
) =>
  send('POST', path`/api/support/tickets/${ticketId}/attachments`, attachment, {
    ...ONLINE_ONLY,
    ...saving,
  }).then(dataOrBody<Ok>);
