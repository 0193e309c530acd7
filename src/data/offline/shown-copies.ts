import type { Id } from '../records';
import type { Fields, OperationResource } from './operation';

type Find = (userId: string, type: OperationResource, id: Id) => Fields | null;

let find: Find = () => null;

/** The memory of the screens stands above the queue, which looks into it through here. */
export function connectShownCopies(shown: Find): void {
  find = shown;
}

/** The copy that the screens show, for a record whose stored copy is gone. */
export const shownCopy: Find = (...record) => find(...record);
