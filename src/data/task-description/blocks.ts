import { now } from '@/platform/clock';

export type DescriptionBlock = {
  id: string;
  type: 'text' | 'check' | 'image';
  /** The paragraph, the check item's label or the image reference. */
  text: string;
  /** On check blocks only. */
  done?: boolean;
  authorEmail: string | null;
  createdAt: string | null;
  editedByEmail: string | null;
  updatedAt: string | null;
};

type LooseBlock = { [Key in keyof DescriptionBlock]?: unknown };

const newBlockId = (): string => now().toString(36) + Math.random().toString(36).slice(2, 6);
const timestamp = (): string => new Date(now()).toISOString();
const textOf = (value: unknown): string => (value ? String(value) : '');

/** The order of the fields is the order in which they are stored. */
export function normalizeBlock(block: LooseBlock | null | undefined): DescriptionBlock {
  const type = block?.type === 'check' || block?.type === 'image' ? block.type : 'text';
  return {
    id: textOf(block?.id) || newBlockId(),
    type,
    text: textOf(block?.text),
    ...(type === 'check' ? { done: Boolean(block?.done) } : {}),
    authorEmail: textOf(block?.authorEmail) || null,
    createdAt: textOf(block?.createdAt) || null,
    editedByEmail: textOf(block?.editedByEmail) || null,
    updatedAt: textOf(block?.updatedAt) || null,
  };
}

export const emptyBlocks = (): DescriptionBlock[] => [normalizeBlock(null)];

type NewBlock = { type?: DescriptionBlock['type']; text?: string; authorEmail?: string | null };

export const createBlock = ({
  type = 'text',
  text = '',
  authorEmail = null,
}: NewBlock = {}): DescriptionBlock => normalizeBlock({ type, text, authorEmail, createdAt: timestamp() });

export const markBlockEdited = (block: DescriptionBlock, email?: string | null): DescriptionBlock =>
  normalizeBlock({ ...block, editedByEmail: email, updatedAt: timestamp() });

export const isBlockEmpty = (block: { text?: string | null } | null | undefined): boolean =>
  !block?.text?.trim();
