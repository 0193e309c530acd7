import { now } from '@/platform/clock';
import { api } from '../api';
import { watchComingBack } from '../connection/coming-back';
import { NoAnswer } from '../connection/exchange';
import { statusOf } from '../connection/failure';
import type { IsoTime } from '../records';
import { subscribeSignIns } from '../session';

const DAY_MS = 86_400_000;
/** Used if the server names no other time. */
export const DEFAULT_GRACE_DAYS = 30;

/** While it is unknown whether the request has arrived: when the account would be deleted. Else null. */
let purgeAfter: IsoTime | null = null;
let stopWaiting = () => {};

function forget(): void {
  stopWaiting();
  purgeAfter = null;
}
subscribeSignIns(forget);

/**
 * Requests the deletion of the account and returns when it will happen. The server then ends every sign-in:
 * if its answer gets lost, a refused sign-in means that the request has arrived.
 */
export async function deleteAccount(
  proof: Parameters<typeof api.requestAccountDeletion>[0],
): Promise<IsoTime | undefined> {
  // Makes sure that the sign-in is still valid: a later refusal can then have no other cause.
  const { graceDays } = await api.getAccountDeletion();
  purgeAfter = new Date(now() + (graceDays || DEFAULT_GRACE_DAYS) * DAY_MS).toISOString();
  try {
    const answer = await api.requestAccountDeletion(proof);
    forget();
    return answer.purgeAfter;
  } catch (error) {
    if (error instanceof NoAnswer) void findOut();
    else if (statusOf(error) !== 401) forget();
    throw error;
  }
}

async function findOut(): Promise<void> {
  stopWaiting();
  try {
    await api.getAccountDeletion();
    forget();
  } catch (error) {
    if (statusOf(error) !== 401) stopWaiting = watchComingBack(findOut, () => true);
  }
}

/**
 * To be called when the server refuses the sign-in. If the reason is a deletion whose confirmation got lost,
 * returns when the account will be deleted, and otherwise null. A second call returns null.
 */
export function takeUntoldDeletion(): IsoTime | null {
  const time = purgeAfter;
  forget();
  return time;
}
