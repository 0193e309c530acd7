import type { Api, Call } from '../calls.ts';
import { againstRule, gone } from '../refusals.ts';
import { takeFile } from '../rules/files.ts';
import { addMessage, openRequest } from '../rules/support.ts';
import type { SupportRequest } from '../store/types.ts';

const path = '/api/support/tickets';
const longestSubject = 200;
const longestText = 10_000;
const mostFiles = 10;

export function supportCalls(api: Api) {
  api.get(path, (call) => {
    const own = call.env.data.supportRequests.by('user', call.user.id);
    return own.sort((a, b) => b.createdAt.localeCompare(a.createdAt)).map((row) => showRequest(call, row));
  });

  api.get(`${path}/:ticketId`, (call) => showRequest(call, findOwn(call)));

  api.on('POST', path, open, { keyInBody: true });

  api.post(`${path}/:ticketId/messages`, (call) => {
    const text = textWithin(call, 'body', 1, longestText);
    return showRequest(call, addMessage(call.env, findOwn(call), call.user.id, text));
  });

  api.post(`${path}/:ticketId/reopen`, (call) => {
    const request = findOwn(call);
    if (request.status !== 'resolved') return showRequest(call, request);
    return showRequest(call, call.env.data.supportRequests.put({ ...request, status: 'in_review' }));
  });

  api.post(`${path}/:ticketId/attachments`, (call) => {
    const ownerKey = `support:${findOwn(call).id}`;
    if (call.env.data.files.by('owner', ownerKey).length >= mostFiles) {
      throw againstRule(`A request can have up to ${mostFiles} files.`);
    }
    takeFile(call, ownerKey);
    return { ok: true };
  });
}

function open(call: Call) {
  const { env, user, viewer, body } = call;
  if (!body.flag('consent')) throw againstRule('Please agree to the processing of your request.');
  const workspaceId = body.reference('workspaceId') ?? null;
  const request = openRequest(env, {
    userId: user.id,
    subject: textWithin(call, 'subject', 3, longestSubject),
    description: textWithin(call, 'description', 10, longestText),
    workspaceId: workspaceId && viewer.role(workspaceId) ? workspaceId : null,
    deviceInfo: body.flag('includeDeviceInfo') ? (body.record('deviceInfo')?.fields ?? null) : null,
  });
  return showRequest(call, request);
}

function textWithin({ body }: Call, name: string, least: number, most: number): string {
  const text = body.needText(name);
  if (text.length < least || text.length > most) {
    throw againstRule(`The field "${name}" takes ${least} to ${most} characters.`);
  }
  return text;
}

function findOwn({ env, user, params }: Call): SupportRequest {
  const request = env.data.supportRequests.get(params.ticketId);
  if (request?.userId !== user.id) throw gone('request');
  return request;
}

function showRequest({ env, viewer }: Call, request: SupportRequest) {
  const { id, number, subject, description, status, createdAt } = request;
  const workspace = env.data.workspaces.get(request.workspaceId);
  return {
    id,
    number,
    subject,
    description,
    status,
    workspace: workspace ? { name: workspace.name } : null,
    messages: request.messages.map(({ authorId, ...message }) => ({
      ...message,
      kind: authorId ? 'message' : 'reply',
      ...(authorId ? { author: { name: viewer.person(authorId).name } } : {}),
    })),
    createdAt,
  };
}
