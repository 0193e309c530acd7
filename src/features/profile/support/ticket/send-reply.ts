import { api, type SupportTicket } from '@/data/api';
import { newKey } from '@/data/offline';
import { createUnsent } from '@/data/unsent';

/** The idempotency keys of replies without an answer, by the request's id. They outlive a restart like the text. */
const unanswered = createUnsent<Record<string, string>>('support-reply-keys');

/**
 * Adds a reply to the request as the user sees it. Sent again, it counts once, but the same words after newer
 * messages are another reply.
 */
export async function sendReply({ id, messages = [] }: SupportTicket, body: string): Promise<SupportTicket> {
  const keys = unanswered();
  // Without the same words at the end: the server may have taken the reply although its answer got lost.
  const seen = messages.findLastIndex((each) => each.kind !== 'message' || each.body !== body) + 1;
  const reply = JSON.stringify([seen, body]);
  const idempotencyKey = keys.get(id)?.[reply] ?? newKey();
  keys.set(id, { ...keys.get(id), [reply]: idempotencyKey });
  const answer = await api.addSupportMessage(id, body, { idempotencyKey });
  keys.delete(id);
  return answer;
}
