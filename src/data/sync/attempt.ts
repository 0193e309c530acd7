import { now } from '@/platform/clock';
import { getCurrentFilter, refreshAppData, resetAppDataCache } from '../app-data';
import { cameBackAt } from '../connection/coming-back';
import { NoAnswer, noConnection, untilSilent, wasUnanswered } from '../connection/exchange';
import { markDataMutated } from '../freshness';
import { trackInFlight, untilIdle } from '../http';
import {
  acceptAnswer,
  FIRST_WAIT_MS,
  ledgerOf,
  NamelessRecord,
  type OfflineOperation,
  updateOperation,
  whileCreating,
} from '../offline';
import { refreshSession, type Session, SessionEnded } from '../session';
import { classifyConflict, recordConflict } from './conflicts';
import { redactRevokedResource } from './redaction';
import { dataTypeOf } from './refreshed-types';
import { retryDecision } from './retry';
import { SendFailure, send } from './send';
import { fetchServerSnapshot, revisionOf } from './server-copy';

/** The outcome of one send. `unanswered` means that the connection may be gone. */
export type AttemptResult = 'accepted' | 'later' | 'unanswered' | 'refused' | 'signed-out';

export function attempt(
  session: Session,
  operation: OfflineOperation,
  token: string,
): Promise<AttemptResult> {
  const work = () => sendAndSettle(session, operation, token);
  return operation.operation_type === 'create' ? whileCreating(work) : work();
}

async function sendAndSettle(
  session: Session,
  chosen: OfflineOperation,
  token: string,
): Promise<AttemptResult> {
  const { id, user_id: userId, resource_id, attempt_count } = chosen;
  try {
    await untilSilent(untilIdle(resource_id));
    // An earlier send of this change may still be in flight. It could arrive after a second one was refused.
    await untilSilent(untilIdle(chosen.client_operation_id));
  } catch {
    return 'unanswered';
  }
  // Count the try before sending: from then on, the server may know the change.
  await updateOperation(id, userId, { status: 'syncing', attempt_count: attempt_count + 1 });
  // Read the change again: until now, a later edit may have been merged into it.
  const operation = ledgerOf(userId).operations.find((present) => present.id === id);
  if (!operation) return 'later';
  try {
    const sent = trackInFlight([operation.client_operation_id], () => send(operation, token));
    const answer = await untilSilent(session.untilEnd(sent));
    await acceptAnswer(userId, id, answer).catch((cause) => {
      // An answer that can't be stored counts as lost: the change is sent again under the same key.
      throw cause instanceof NamelessRecord ? cause : noConnection(cause);
    });
    markDataMutated();
    return 'accepted';
  } catch (error) {
    return afterFailure(session, { ...operation, attempt_count }, token, error as Error);
  }
}

async function afterFailure(
  session: Session,
  operation: OfflineOperation,
  token: string,
  error: Error,
): Promise<AttemptResult> {
  // The change stays `syncing`, so the user's next pass sends it again under the same key.
  if (error instanceof SessionEnded || session.hasEnded) return 'signed-out';
  const { id, user_id: userId, attempt_count } = operation;
  // Once a try got no answer, the server may know the change. So that error is kept, whatever later ones say.
  const mayBeKnown = attempt_count > 0 && wasUnanswered(operation.last_error);
  const last_error = mayBeKnown ? operation.last_error : error.message.slice(0, 500);
  if (error instanceof SendFailure && error.status === 401) {
    let fresh: string | null;
    try {
      fresh = await refreshSession(session.signIn);
    } catch (failure) {
      // It is unclear whether the sign-in is still valid, so the change is tried again later.
      return afterFailure(session, operation, token, failure as Error);
    }
    await updateOperation(id, userId, {
      status: 'pending',
      attempt_count,
      last_error: fresh ? null : last_error,
    });
    return fresh ? 'later' : 'signed-out';
  }
  if (error instanceof SendFailure && error.code === 'LINKED_RESOURCE_LIMIT') {
    await forgetRevoked(operation);
  }
  const isUnanswered = error instanceof NoAnswer;
  const decision = retryDecision(
    error,
    isUnanswered ? Math.min(attempt_count, triesSinceBack()) : attempt_count,
  );
  if (decision.retry) {
    await updateOperation(id, userId, { status: 'pending', next_retry_at: decision.nextRetryAt, last_error });
    return isUnanswered ? 'unanswered' : 'later';
  }
  await refuse(operation, token, error as SendFailure);
  return 'refused';
}

/**
 * How many tries fit into the time since the connection came back. The waits begin anew then: a server that has
 * just returned may still fail now and then.
 */
const triesSinceBack = (): number =>
  Math.ceil(Math.log2(1 + Math.max(0, now() - cameBackAt()) / FIRST_WAIT_MS));

async function refuse(operation: OfflineOperation, token: string, failure: SendFailure): Promise<void> {
  const { id, user_id: userId } = operation;
  const isStale = failure.status === 409 || failure.status === 412;
  if (isStale && !failure.data.serverData) {
    const copy = await fetchServerSnapshot(operation, token).catch(() => null);
    if (copy) {
      failure.data.serverData = copy;
      failure.data.serverRevision ??= revisionOf(copy);
    }
    const isTickedAlike = operation.operation_type === 'progress' && copy?.done === operation.payload.done;
    if (isTickedAlike) return acceptAnswer(userId, id, copy);
  }
  await recordConflict(userId, id, failure);
  if (failure.status !== 403) return;
  const type = classifyConflict(failure, operation);
  await forgetRevoked(operation, type === 'workspace_access_revoked');
}

/** Removes a record, or all of its workspace, from every copy. Then reads the current copy again. */
async function forgetRevoked(operation: OfflineOperation, wholeWorkspace = false): Promise<void> {
  let filter = getCurrentFilter();
  await redactRevokedResource(operation.user_id, operation, wholeWorkspace, () => {
    filter = getCurrentFilter();
    resetAppDataCache();
  });
  refreshAppData({ filter, dataType: dataTypeOf(operation) }).catch(() => {});
}
