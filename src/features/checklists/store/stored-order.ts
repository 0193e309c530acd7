import { serverIdOf } from '@/data/offline';
import type { Id } from '@/data/records';
import { keyValueStore } from '@/platform/storage/key-value-store';
import { parseOrder } from '../rules/order';

const keyOf = (checklistId: Id) => `checklist-item-order-v1:${serverIdOf(checklistId)}`;

/** The order in which this device shows a checklist's items. */
export const readOrder = (checklistId: Id): Promise<string[]> =>
  keyValueStore
    .get(keyOf(checklistId))
    .then(parseOrder)
    .catch(() => []);

export const writeOrder = (checklistId: Id, order: readonly string[]): Promise<void> =>
  keyValueStore
    .set(keyOf(checklistId), JSON.stringify(order))
    .catch((error) => console.error('Checklist sırası kaydedilemedi:', error));

export const forgetOrder = (checklistId: Id): Promise<void> =>
  keyValueStore.delete(keyOf(checklistId)).catch(() => undefined);
