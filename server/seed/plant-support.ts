/*
 * Opens a seeded support request through `openRequest`, after turning addresses and the workspace
 * name into ids, and returns its id. A message without `from`, like the reply in the demo, gets
 * null as its author.
 */
import type { Env } from '../env.ts';
import { userByEmail } from '../rules/people/accounts.ts';
import { openRequest } from '../rules/support.ts';
import type { SeedIds, SupportSeed } from './types.ts';

export function plantSupportRequest(env: Env, ids: SeedIds, seed: SupportSeed): string {
  const { owner, workspace, messages = [], ...fields } = seed;
  const request = openRequest(env, {
    ...fields,
    userId: userByEmail(env, owner)?.id ?? '',
    workspaceId: (workspace && ids.workspaces[workspace]) || null,
    messages: messages.map(({ from, body }) => ({
      id: env.id(),
      authorId: (from && userByEmail(env, from)?.id) || null,
      body,
      createdAt: env.stamp(),
    })),
  });
  return request.id;
}
