import type { IconName } from '@/ui/icons';
import type { SearchResult } from './types';

export type SearchBodyState = 'loading' | 'prompt' | 'rows' | 'no-match' | 'error';

type Input = { loading?: boolean; query: string; results?: unknown[]; error?: string };

/** What the sheet shows below the field. The first state that applies wins. */
export function bodyState({ loading, query, results, error }: Input): SearchBodyState {
  if (loading) return 'loading';
  if (!query.trim()) return 'prompt';
  if (results && results.length > 0) return 'rows';
  return error ? 'error' : 'no-match';
}

export const resultKey = ({ type, projectId, id }: SearchResult): string => [type, projectId, id].join('-');

export function resultIcon({ type, isSubtask }: SearchResult): IconName {
  if (type === 'project') return 'folder-outline';
  if (type === 'checklist') return 'checkbox-outline';
  return isSubtask ? 'git-branch-outline' : 'document-text-outline';
}

type Area = {
  /** 0 before the first layout. */
  height: number;
  /** Where the area begins in the window. */
  top: number;
  topInset: number;
  /** The keyboard's upper edge; null while it is down. */
  keyboardTop: number | null;
};

const LEAST_HEIGHT = 200;

/** The sheet's height, and the room `below` it for the keyboard. The top of the screen stays free. */
export function sheetGeometry({ height, top, topInset, keyboardTop }: Area): {
  below: number;
  sheet?: number;
} {
  if (height === 0) return { below: 0 };
  const free = keyboardTop === null ? height : Math.min(height, Math.max(0, keyboardTop - top));
  const clearance = topInset + 16;
  const wanted = keyboardTop === null ? Math.min(0.84 * height, height - clearance) : free - clearance;
  return { below: height - free, sheet: Math.max(LEAST_HEIGHT, wanted) };
}
