import { createHmac, timingSafeEqual } from 'node:crypto';
import { type Env, secondsIn, secretFrom } from './env.ts';
import { signedOut } from './refusals.ts';
import type { Settings, SignIn, User } from './store/types.ts';

const refreshDays = 60;
/** For so long after its end, an access token can be renewed by an app that has no refresh token yet. */
const graceDays = 30;

const encode = (value: unknown) => Buffer.from(JSON.stringify(value)).toString('base64url');
const jwtHead = encode({ alg: 'HS256', typ: 'JWT' });

interface Claims {
  sub: string;
  sid: string;
  turn: number;
  iat: number;
  exp: number;
}

/** After a registration, the app gets no refresh token until its first refresh. */
export function startSignIn(env: Env, user: User, isRegistration = false): SignIn {
  const signIn = {
    id: env.id(),
    userId: user.id,
    turn: 0,
    turnedAt: 0,
    accessEndsAt: 0,
    refreshSince: isRegistration ? null : 1,
    createdAt: env.stamp(),
  };
  return env.data.signIns.put(withTurn(env, signIn, 1));
}

export function endSignIns(env: Env, userId: string) {
  for (const row of env.data.signIns.by('user', userId)) env.data.signIns.delete(row.id);
}

/** Computed from the sign-in alone, so a repeated refresh gets the same tokens. */
export function tokensOf(env: Env, signIn: SignIn) {
  const claims: Claims = {
    sub: signIn.userId,
    sid: signIn.id,
    turn: signIn.turn,
    iat: Math.floor(signIn.turnedAt / 1000),
    exp: Math.floor(signIn.accessEndsAt / 1000),
  };
  const head = `${jwtHead}.${encode(claims)}`;
  const refresh = `${signIn.id}.${signIn.turn}`;
  return { token: `${head}.${sign(env, head)}`, refreshToken: `${refresh}.${sign(env, refresh)}` };
}

/** The sign-in behind an access token that is still good. */
export function signInOf(env: Env, header: string | undefined): SignIn {
  const claims = claimsOf(env, header);
  const signIn = env.data.signIns.get(claims?.sid);
  if (!claims || !signIn || claims.exp * 1000 <= env.now()) throw signedOut();
  return signIn;
}

export function isSignedIn(env: Env, header: string | undefined): boolean {
  try {
    return Boolean(signInOf(env, header));
  } catch {
    return false;
  }
}

export function refresh(env: Env, refreshToken: string | undefined, header: string | undefined): SignIn {
  const turn = refreshToken ? turnOf(env, refreshToken) : turnOfAccess(env, header);
  const signIn = env.data.signIns.get(turn?.signInId);
  if (!turn || !signIn || env.refusesRefresh) throw signedOut();
  const { refreshSince } = signIn;
  if (!refreshToken && refreshSince !== null && !(turn.turn < refreshSince)) throw signedOut();
  const age = (env.now() - signIn.turnedAt) / 1000;
  // The answer with the newest tokens may be lost: until they are used, the previous ones bring them again.
  const isPrevious = turn.turn === signIn.turn - 1;
  if (!isPrevious && turn.turn !== signIn.turn) throw signedOut();
  if (refreshToken && age > refreshDays * secondsIn.day) throw signedOut();
  if (isPrevious && env.now() < signIn.accessEndsAt) return signIn;
  const next = withTurn(env, signIn, isPrevious ? signIn.turn : signIn.turn + 1);
  return env.data.signIns.put({ ...next, refreshSince: refreshSince ?? next.turn });
}

export function endSignInOf(env: Env, refreshToken: string) {
  const turn = turnOf(env, refreshToken);
  if (turn) env.data.signIns.delete(turn.signInId);
}

/** The sign-in with new tokens. In the same turn, only the access token is new. */
function withTurn(env: Env, signIn: SignIn, turn: number): SignIn {
  const now = env.now();
  return {
    ...signIn,
    turn,
    turnedAt: now,
    accessEndsAt: now + env.accessTokenSeconds * 1000,
  };
}

function turnOf(env: Env, refreshToken: string) {
  const [signInId = '', turn = '', signature = ''] = refreshToken.split('.');
  return isSigned(env, `${signInId}.${turn}`, signature) ? { signInId, turn: Number(turn) } : null;
}

function turnOfAccess(env: Env, header: string | undefined) {
  const claims = claimsOf(env, header);
  const isUsable = claims && env.now() / 1000 < claims.exp + graceDays * secondsIn.day;
  return isUsable ? { signInId: claims.sid, turn: claims.turn } : null;
}

function claimsOf(env: Env, header: string | undefined): Claims | null {
  const [head, body, signature] = (header?.match(/^Bearer (\S+)$/i)?.[1] ?? '').split('.');
  if (head !== jwtHead || !body || !signature || !isSigned(env, `${head}.${body}`, signature)) return null;
  return JSON.parse(Buffer.from(body, 'base64url').toString());
}

function sign(env: Env, text: string): string {
  const settings = env.data.settings.get('settings');
  if (!settings) throw new Error('The server has no signing key yet');
  return createHmac('sha256', settings.signingKey).update(text).digest('base64url');
}

function isSigned(env: Env, text: string, signature: string): boolean {
  const expected = Buffer.from(sign(env, text));
  const given = Buffer.from(signature);
  return given.length === expected.length && timingSafeEqual(given, expected);
}

export function firstSettings(env: Env): Settings {
  return {
    id: 'settings',
    signingKey: secretFrom(env),
    legal: { privacy: '2026-09-01', terms: '2026-09-01' },
    demoPassword: null,
  };
}
