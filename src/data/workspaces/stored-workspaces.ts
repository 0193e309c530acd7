import { keyValueStore } from '@/platform/storage/key-value-store';
import type { WorkspaceLists } from './filters';

const choiceKey = (userId: string) => `vemra:active-workspace:v2:${userId}`;
const listKey = (userId: string) => `vemra:workspace-list:v1:${encodeURIComponent(userId)}`;

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

export const readStoredChoice = (userId: string): Promise<string | null> =>
  keyValueStore.get(choiceKey(userId));

export const writeStoredChoice = (userId: string, identity: string): Promise<void> =>
  keyValueStore.set(choiceKey(userId), identity);

export async function readStoredLists(userId: string): Promise<WorkspaceLists | null> {
  try {
    const lists = JSON.parse((await keyValueStore.get(listKey(userId))) ?? 'null');
    return Array.isArray(lists?.workspaces) && Array.isArray(lists?.filters) ? lists : null;
  } catch (error) {
    console.warn("Çalışma alanı cache'i okunamadı:", messageOf(error));
    return null;
  }
}

export async function writeStoredLists(userId: string, lists: WorkspaceLists): Promise<void> {
  try {
    await keyValueStore.set(listKey(userId), JSON.stringify(lists));
  } catch (error) {
    console.warn("Çalışma alanı cache'e yazılamadı:", messageOf(error));
  }
}

export const forgetStoredWorkspaces = (userId: string): Promise<void> =>
  keyValueStore.delete(choiceKey(userId), listKey(userId));
