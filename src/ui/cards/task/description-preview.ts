import { decodeDescription } from '@/data/task-description';

const SHOWN = 3;

/** A task's first lines. Images have no words to show. */
export function descriptionPreview(description: string | null | undefined): string {
  const lines = decodeDescription(description ?? '').blocks.flatMap((block) => {
    const text = block.type === 'image' ? '' : block.text.trim();
    if (!text) return [];
    return [block.type === 'check' ? `${block.done ? '✓' : '□'} ${text}` : text];
  });
  return lines.slice(0, SHOWN).join('\n');
}
