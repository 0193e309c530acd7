import { api, type SupportTicket, type SupportTicketMessage } from '@/data/api';
import { newKey } from '@/data/offline';
import { ownEntry } from '@/data/own-entry';
import { createUnsent } from '@/data/unsent';

/** `count`: how many messages the request had. */
type Sent = { idempotencyKey: string; count: number };

/** Replies without an answer, by the request's id and by their text. They outlive a restart like the text. */
const unanswered = createUnsent<Record<string, Sent>>('support-reply-keys');

const says =
  (text: string) =>
  ({ kind, body }: SupportTicketMessage): boolean =>
    kind === 'message' && body === text;

/**
 * Adds a reply to the request as the user sees it. Sent again, it counts once, but the same words after newer
 * messages are another reply.
 */
export async function sendReply({ id, messages = [] }: SupportTicket, body: string): Promise<SupportTicket> {
  const replies = unanswered();
  const earlier = ownEntry(replies.get(id) ?? {}, body);
  // The server may have taken the reply although its answer got lost.
  const isAgain = earlier && messages.slice(earlier.count).every(says(body));
  const sent = isAgain ? earlier : { idempotencyKey: newKey(), count: messages.length };
  replies.set(id, { ...replies.get(id), [body]: sent });
  const answer = await api.addSupportMessage(id, body, { idempotencyKey: sent.idempotencyKey });
  replies.delete(id);
  return answer;
}

/**
 * Whether a reply that got no answer is in the request all the same. What the user has seen there may have left the
 * field already: from now on, the same words are another reply.
 */
export function hasArrived({ id, messages = [] }: SupportTicket, body: string): boolean {
  const replies = unanswered();
  const there = Object.entries(replies.get(id) ?? {}).filter(([text, { count }]) =>
    messages.slice(count).some(says(text)),
  );
  if (there.length > 0) replies.delete(id);
  return there.some(([text]) => text === body);
}
