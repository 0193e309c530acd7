import { type DescriptionBlock, emptyBlocks, normalizeBlock } from './blocks';
import { CURRENT_FORM, storedBlocks } from './stored-blocks';

/** Never fails and never gives an empty list: what can't be read is one empty paragraph. */
export function decodeDescription(text: string | null | undefined): { blocks: DescriptionBlock[] } {
  if (!text) return { blocks: emptyBlocks() };
  const blocks = (storedBlocks(text) ?? [{ text }]).map(normalizeBlock);
  return { blocks: blocks.length > 0 ? blocks : emptyBlocks() };
}

export function encodeDescription({ blocks }: { blocks?: DescriptionBlock[] | null }): string {
  const written = blocks?.length ? blocks.map(normalizeBlock) : emptyBlocks();
  return CURRENT_FORM + JSON.stringify({ blocks: written });
}
