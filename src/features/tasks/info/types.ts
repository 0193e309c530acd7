import type { IconName } from '@/ui/icons';

export type ResourceInfoRow = { icon: IconName; label: string; value: string | number };
/** Its label is the only one of its kind. */
export type ResourceInfoStat = { label: string; value: string | number };
/** The label stands for a missing key. */
export type ResourceInfoAction = { key?: string; icon: IconName; label: string; onPress: () => void };
/** Any other tone is the primary one. */
export type ResourceInfoButton = ResourceInfoAction & { tone?: 'danger' | 'warning' | string };
