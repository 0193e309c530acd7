import { now } from '@/platform/clock';
import { api } from '../api';
import { watchComingBack } from '../connection/coming-back';
import { NoAnswer } from '../connection/exchange';
import { statusOf } from '../connection/failure';
import type { IsoTime } from '../records';
import { subscribeSignIns } from '../session';

const DAY_MS = 86_400_000;
/** Where the server names no other time. */
export const DEFAULT_GRACE_DAYS = 30;

/** When the account goes, if the request under way has reached the server. */
let purgeAfter: IsoTime | null = null;
let stopWaiting = () => {};

function forget(): void {
  stopWaiting();
  purgeAfter = null;
}
subscribeSignIns(forget);

/**
 * Asks for the deletion of the account and gives the time of it. The server ends every sign-in with it. So
 * where the answer gets lost, a refused sign-in tells that the request has arrived.
 */
export async function deleteAccount(
  proof: Parameters<typeof api.requestAccountDeletion>[0],
): Promise<IsoTime | undefined> {
  // Until here the sign-in counts: a later refusal has no other cause.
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
    if (statusOf(error) !== 401) stopWaiting = watchComingBack(findOut);
  }
}

/** Why a sign-in was refused: the time at which its account goes, told once, or null for any other reason. */
export function takeUntoldDeletion(): IsoTime | null {
  const time = purgeAfter;
  forget();
  return time;
}
