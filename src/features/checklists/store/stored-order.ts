import { serverIdOf } from '@/data/offline';
import type { Id } from '@/data/records';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { isSameOrder, type OwnOrder, parseOrder } from '../rules/order';

const keyOf = (checklistId: Id) => `checklist-item-order-v1:${serverIdOf(checklistId)}`;

/** Reads this device's order of a checklist's items. Deletes it if the server's order has changed since. */
export async function readOrder(checklistId: Id, items: readonly { _id?: Id }[]): Promise<readonly Id[]> {
  const { order, madeOn } = await keyValueStore
    .get(keyOf(checklistId))
    .catch(() => null)
    .then(parseOrder);
  const present = items.map(({ _id }) => String(_id));
  if (isSameOrder(madeOn, present)) return order;
  await forgetOrder(checklistId);
  return [];
}

export const writeOrder = (checklistId: Id, order: OwnOrder): Promise<void> =>
  keyValueStore
    .set(keyOf(checklistId), JSON.stringify(order))
    .catch((error) => console.error('Checklist sırası kaydedilemedi:', error));

export const forgetOrder = (checklistId: Id): Promise<void> =>
  keyValueStore.delete(keyOf(checklistId)).catch(() => undefined);
