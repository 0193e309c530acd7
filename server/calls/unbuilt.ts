import type { Api, Call } from '../calls.ts';
import { againstRule } from '../refusals.ts';

// Calls whose screens don't exist yet. Reads answer as in an account without anything of the kind.
const reads: Record<string, object | ((call: Call) => object)> = {
  '/api/me/calendar-feed': { active: false, createdAt: null },
};

const changes = `
  POST /api/me/calendar-feed
  DELETE /api/me/calendar-feed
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
