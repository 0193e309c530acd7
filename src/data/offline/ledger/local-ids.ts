import { now } from '@/platform/clock';
import { random, randomUuid } from '@/platform/random-id';
import type { Id, ResourceType } from '../../records';
import type { OperationResource } from './operation';

const UUID = '[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}';
const STAND_IN = '\\d{10,}(?:-[0-9a-z]+)?';
const LOCAL_ID = `local:(?:project|task|note|checklist):(?:${UUID}|${STAND_IN})`;
const WHOLE = new RegExp(`^${LOCAL_ID}$`, 'i');
export const LOCAL_IDS = new RegExp(LOCAL_ID, 'gi');

/** Devices that can't make a random UUID use the time and a random number. */
const unique = (): string => randomUuid() ?? `${now()}-${random().toString(36).slice(2)}`;

let last = 0;

/** A UUID that begins with the time: records without another order are sorted by their ids. */
function uniqueInOrder(): string {
  const uuid = randomUuid();
  // Two ids may be made in the same millisecond.
  last = Math.max(now(), last + 1);
  const time = last.toString(16).padStart(12, '0');
  return uuid ? `${time.slice(0, 8)}-${time.slice(8)}-7${uuid.slice(15)}` : unique();
}

/** Stands for a record made on this device until the server has given it an id. */
export const newLocalId = (type: ResourceType): Id => `local:${type}:${uniqueInOrder()}`;

/** The permanent key of a change, by which the server recognizes it when it is sent again. */
export const newOperationId = (): string => `op:${uniqueInOrder()}`;

/** The local id of the record that the change with this key creates: others can name it before it is queued. */
export function localIdOf(type: OperationResource, key: string): Id {
  const id = key.replace(/^op:/, `local:${type}:`);
  return isLocalId(id) ? id : `local:${type}:${uniqueInOrder()}`;
}

export const newConflictId = (): string => `conflict:${unique()}`;

export const isLocalId = (value: unknown): value is Id =>
  typeof value === 'string' && value.startsWith('local:') && WHOLE.test(value);
