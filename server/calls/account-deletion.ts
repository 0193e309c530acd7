import type { Api, Call } from '../calls.ts';
import { againstRule, conflict } from '../refusals.ts';
import { cleanEmail } from '../rules/people/accounts.ts';
import { daysFrom } from '../rules/people/workspaces.ts';
import { provePassword } from '../rules/tries.ts';
import { endSignIns } from '../tokens.ts';

const path = '/api/me/account-deletion';
const graceDays = 30;

export function accountDeletionCalls(api: Api) {
  api.get(path, (call) => {
    const { blockers, soloWorkspaces } = ownedWorkspaces(call);
    return {
      graceDays,
      requiresPassword: call.user.passwordHash !== null,
      canDelete: blockers.length === 0,
      blockers,
      soloWorkspaces,
    };
  });

  api.post(path, (call) => {
    const { env, user } = call;
    prove(call);
    if (ownedWorkspaces(call).blockers.length > 0) {
      const message = 'Please hand over or delete your workspaces first.';
      throw conflict('OWNED_WORKSPACES_REQUIRE_ACTION', message);
    }
    const purgeAfter = daysFrom(env, graceDays);
    env.data.users.put({ ...user, purgeAfter });
    endSignIns(env, user.id);
    return { purgeAfter };
  });
}

function prove(call: Call) {
  const { user, body } = call;
  if (user.passwordHash) return provePassword(call, body.text('password') ?? '');
  if (cleanEmail(body.text('confirmation') ?? '') === cleanEmail(user.email)) return;
  throw againstRule('This is not your address.', 'ACCOUNT_DELETION_CONFIRMATION_MISMATCH');
}

/**
 * The company workspaces that the person owns. Those with other members need a new owner before the account
 * can be deleted; the others are deleted with the account.
 */
function ownedWorkspaces({ env, user }: Call) {
  const owned = env.data.workspaces
    .by('owner', user.id)
    .filter((row) => row.type === 'company' && row.deletedAt === null)
    .map(({ id, name }) => ({
      workspaceId: id,
      name,
      otherMemberCount: env.data.members.by('workspace', id).length - 1,
    }));
  return {
    blockers: owned.filter((row) => row.otherMemberCount > 0),
    soloWorkspaces: owned
      .filter((row) => row.otherMemberCount === 0)
      .map(({ workspaceId, name }) => ({ workspaceId, name })),
  };
}
