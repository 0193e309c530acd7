import { type DescriptionBlock, emptyBlocks, isBlockEmpty, normalizeBlock } from './blocks';

const CURRENT = '__DESCV4__';

type OldItem = { id?: unknown; text?: unknown; done?: unknown };

const asRecord = (value: unknown): Record<string, unknown> =>
  typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : {};

function readBlocks(content: unknown): DescriptionBlock[] {
  const { blocks } = asRecord(content);
  return Array.isArray(blocks) ? blocks.map((block) => normalizeBlock(asRecord(block))) : [];
}

function readItems(items: unknown): DescriptionBlock[] {
  if (!Array.isArray(items)) return [];
  return items
    .map((item: unknown): OldItem => asRecord(item))
    .map(({ id, text, done }) => normalizeBlock({ id, type: 'check', text, done }))
    .filter((block) => !isBlockEmpty(block));
}

function readTextAndItems(content: unknown): DescriptionBlock[] {
  const { text, items } = asRecord(content);
  return [normalizeBlock({ text }), ...readItems(items)].filter((block) => !isBlockEmpty(block));
}

/** Every form ever stored, by its marker. Only the first is still written. */
const FORMS: [marker: string, read: (content: unknown) => DescriptionBlock[]][] = [
  [CURRENT, readBlocks],
  ['__DESCV3__', readBlocks],
  ['__DESCV2__', readTextAndItems],
  ['__CHECKLIST__', readItems],
];

function parse(json: string): unknown {
  try {
    return JSON.parse(json);
  } catch {
    return null;
  }
}

/** Never fails and never gives an empty list: what can't be read is one empty paragraph. */
export function decodeDescription(text: string | null | undefined): { blocks: DescriptionBlock[] } {
  if (!text) return { blocks: emptyBlocks() };
  const form = FORMS.find(([marker]) => text.startsWith(marker));
  if (!form) return { blocks: [normalizeBlock({ text })] };
  const [marker, read] = form;
  const blocks = read(parse(text.slice(marker.length)));
  return { blocks: blocks.length > 0 ? blocks : emptyBlocks() };
}

export function encodeDescription({ blocks }: { blocks?: DescriptionBlock[] | null }): string {
  const written = blocks?.length ? blocks.map(normalizeBlock) : emptyBlocks();
  return CURRENT + JSON.stringify({ blocks: written });
}
