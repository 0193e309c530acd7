import { useRouter } from 'expo-router';
import type { ReviewEntry } from '@/data/api';
import { hapticFeedback } from '@/ui/widgets';
import { useConsole } from '../ConsoleContext';

/** Opens the screen of a checklist item, or the project with the task in view. */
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
