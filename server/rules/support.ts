import type { Env } from '../env.ts';
import type { SupportRequest, SupportStatus } from '../store/types.ts';
import { tell } from './notices.ts';

type NewRequest = Pick<SupportRequest, 'userId' | 'subject' | 'description'> & Partial<SupportRequest>;

export function openRequest(env: Env, fields: NewRequest): SupportRequest {
  const count = [...env.data.supportRequests.all()].length;
  return env.data.supportRequests.put({
    id: env.id(),
    number: `TL-${1001 + count}`,
    workspaceId: null,
    status: 'new',
    deviceInfo: null,
    messages: [],
    createdAt: env.stamp(),
    ...fields,
  });
}

export function addMessage(env: Env, request: SupportRequest, authorId: string | null, body: string) {
  const message = { id: env.id(), authorId, body, createdAt: env.stamp() };
  return env.data.supportRequests.put({ ...request, messages: [...request.messages, message] });
}

export interface SupportAnswer {
  id: string;
  reply?: string;
  status?: SupportStatus;
}

/** What the staff does with a request. */
export function answerRequest(env: Env, { id, reply, status }: SupportAnswer) {
  const request = env.data.supportRequests.get(id);
  if (!request) throw new Error(`There is no support request ${id}`);
  env.data.supportRequests.put({ ...request, status: status ?? request.status });
  if (!reply) return;
  const { userId, subject } = addMessage(env, { ...request, status: status ?? request.status }, null, reply);
  tell(env, [userId], {
    type: 'support_reply',
    title: 'Support has answered',
    body: subject,
    resourceType: 'support',
    resourceId: id,
  });
}
