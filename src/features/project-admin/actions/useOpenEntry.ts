import { useRouter } from 'expo-router';
import type { ReviewEntry } from '@/data/api';
import { hapticFeedback } from '@/ui/widgets';
import { useConsole } from '../ConsoleContext';

/** Shows the work where it lies: the item by itself, or the task in its project's tree. */
export function useOpenEntry() {
  const router = useRouter();
  const { projectId } = useConsole();
  return (entry: ReviewEntry) => {
    hapticFeedback.light();
    if (entry.kind === 'checklistItem') {
      const params = { checklistId: String(entry.checklistId), itemId: entry.itemId ?? entry._id };
      router.push({ pathname: '/checklist-item/[checklistId]/[itemId]', params });
    } else {
      router.push({ pathname: '/tasks/[id]', params: { id: projectId, focus: entry._id } });
    }
  };
}
