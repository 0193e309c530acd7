import { canSeeMembers } from '../access.ts';
import type { Api } from '../calls.ts';
import { acquaintances } from '../rules/people/acquaintances.ts';

export function peopleCalls(api: Api) {
  api.get('/api/users', (call) => {
    const { env, viewer, query } = call;
    if (!query.workspaceId) return acquaintances(call);
    if (!canSeeMembers(viewer.role(query.workspaceId))) return [];
    return env.data.members.by('workspace', query.workspaceId).map((row) => viewer.person(row.userId));
  });
}
