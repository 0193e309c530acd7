import type { IconName } from '@/ui/icons';

export type ResourceInfoRow = { icon: IconName; label: string; value: string | number };
/** Labels must be unique: they are also the keys. */
export type ResourceInfoStat = { label: string; value: string | number };
/** Without a `key`, the label is the key. */
export type ResourceInfoAction = { key?: string; icon: IconName; label: string; onPress: () => void };
/** A button at the end of the sheet. With any other `tone`, or none, it has the primary colour. */
export type ResourceInfoButton = ResourceInfoAction & { tone?: 'danger' | 'warning' | string };
