import type { ResourceType } from '@/data/records';

export type ExportFormat = 'image' | 'pdf' | 'text' | 'link';

export const formatsFor = (canCreateLink: boolean): ExportFormat[] =>
  canCreateLink ? ['image', 'pdf', 'text', 'link'] : ['image', 'pdf', 'text'];

/** A note is mostly text, the others are lists that make a good picture. */
export const firstFormat = (type: ResourceType): ExportFormat => (type === 'note' ? 'text' : 'image');
