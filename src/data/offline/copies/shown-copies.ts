import type { Id } from '../../records';
import { serverIdOf } from '../ledger/ledger';
import type { Classification, Fields, OperationResource } from '../ledger/operation';

type Find = (userId: string, type: OperationResource, id: Id) => Fields | null;

let find: Find = () => null;

/** Lets the queue look up records in `app-data`. It can't import that: `app-data` imports the queue. */
export function connectShownCopies(shown: Find): void {
  find = shown;
}

/** The copy of a record that the screens show now. */
export const shownCopy = (userId: string, { resourceType, resourceId }: Classification): Fields | null =>
  resourceId
    ? (find(userId, resourceType, serverIdOf(resourceId)) ?? find(userId, resourceType, resourceId))
    : null;
