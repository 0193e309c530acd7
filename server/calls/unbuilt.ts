import type { Api, Call } from '../calls.ts';
import { againstRule } from '../refusals.ts';

// Calls whose screens don't exist yet. Reads answer as in an account without anything of the kind.
const reads: Record<string, object | ((call: Call) => object)> = {
  '/api/me/account-deletion': ({ user }) => ({
    graceDays: 30,
    requiresPassword: user.passwordHash !== null,
    canDelete: false,
    blockers: [],
    soloWorkspaces: [],
  }),
  '/api/support/tickets': [],
};

const changes = `
  POST /api/users/me/reauth-code
  POST /api/me/account-deletion
  GET /api/support/tickets/:ticketId
  POST /api/support/tickets
  POST /api/support/tickets/:ticketId/messages
  POST /api/support/tickets/:ticketId/reopen
  POST /api/support/tickets/:ticketId/attachments
`;

export function unbuiltCalls(api: Api) {
  for (const [path, answer] of Object.entries(reads)) {
    api.get(path, (call) => (typeof answer === 'function' ? answer(call) : answer));
  }
  for (const line of changes.trim().split('\n')) {
    const [method, path] = line.trim().split(' ');
    api.on(method as 'POST', path as string, () => {
      throw againstRule('This part of the app is still being built.', 'NOT_BUILT');
    });
  }
}
