import type { Api, Call } from '../calls.ts';
import { againstRule, conflict, Refusal } from '../refusals.ts';
import { findProject } from '../rules/records.ts';
import { countWrongTry, forgetTries, refuseBlocked } from '../rules/tries.ts';
import type { User } from '../store/types.ts';

const blockSeconds = 300;
const path = '/api/me/project-lock';

/** The PIN that covers chosen projects on a person's own devices. */
export function projectLockCalls(api: Api) {
  api.get(path, (call) => lockState(call));

  api.post(`${path}/verify`, (call) => {
    prove(call, { pin: call.body.text('pin') ?? '' });
    return lockState(call);
  });

  api.put(`${path}/pin`, (call) => {
    const { env, user, body } = call;
    const pin = body.text('pin') ?? '';
    if (!/^\d{4}$/.test(pin)) throw againstRule('A PIN has four digits.', 'PIN_INVALID');
    if (user.pinHash) prove(call, { pin: body.text('currentPin'), password: body.text('password') });
    return lockState(call, env.data.users.put({ ...user, pinHash: env.hashPassword(pin) }));
  });

  api.delete(`${path}/pin`, (call) => {
    const { env, user, body } = call;
    if (user.pinHash) prove(call, { pin: body.text('pin'), password: body.text('password') });
    return lockState(call, env.data.users.put({ ...user, pinHash: null, lockedProjectIds: [] }));
  });

  api.put(`${path}/projects/:projectId`, (call) => {
    const { env, user, body, params } = call;
    const project = findProject(call, params.projectId);
    const others = user.lockedProjectIds.filter((id) => id !== project.id);
    const isLocked = body.flag('locked') ?? true;
    if (!user.pinHash) throw conflict('PIN_NOT_SET', 'Please set a PIN first.');
    if (!isLocked) prove(call, { pin: body.text('pin') ?? '' });
    return lockState(
      call,
      env.data.users.put({ ...user, lockedProjectIds: isLocked ? [...others, project.id] : others }),
    );
  });
}

/** Leaves out projects that were deleted for good. */
const lockState = ({ env, user }: Call, { pinHash, lockedProjectIds }: User = user) => ({
  hasPin: pinHash !== null,
  lockedProjectIds: lockedProjectIds.filter((id) => env.data.projects.get(id)),
});

/** Checks the PIN or the password. Never answers 401 or 403: the app would sign out or delete its copies. */
function prove({ env, user }: Call, { pin, password }: { pin?: string; password?: string }) {
  const tries = `pin/${user.id}`;
  refuseBlocked(env, tries);
  const isByPassword = !pin && password !== undefined;
  if (isByPassword && !user.passwordHash) {
    const message = 'Your account has no password. Please set one first.';
    throw againstRule(message, 'PASSWORD_REQUIRED_FOR_PIN_RESET');
  }
  const hash = isByPassword ? user.passwordHash : user.pinHash;
  if (hash && env.checkPassword((isByPassword ? password : pin) ?? '', hash)) {
    forgetTries(env, tries);
    return;
  }
  if (pin || password) countWrongTry(env, tries, blockSeconds);
  const code = isByPassword ? 'PASSWORD_INVALID' : 'PIN_INVALID';
  throw new Refusal(422, code, isByPassword ? 'The password is wrong.' : 'The PIN is wrong.', {}, true);
}
