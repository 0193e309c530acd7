import { storedBlocks } from '../../../../data/task-description/stored-blocks.ts';
import { collapse, plainText } from './plain-text.ts';

/** A task's description with a line for each text and check item. Images are left out. */
export function describe(description: unknown): string {
  const text = String(description ?? '');
  const blocks = storedBlocks(text);
  if (!blocks) return plainText(text);
  const lines = blocks.filter((block) => block.type !== 'image').map((block) => collapse(block.text || ''));
  return lines.filter(Boolean).join('\n');
}
