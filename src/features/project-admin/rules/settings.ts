/*
 * Offers the reminder intervals with their labels, and a key for members in lists.
 */
import type { TFunction } from 'i18next';
import type { ProjectReviewMember } from '@/data/api';

export const REVIEW_REMINDER_HOUR_OPTIONS = [0, 24, 48, 72, 168] as const;
export const DEFAULT_REMINDER_HOURS = 48;

/**
 * 0 and 168 have texts of their own; 72, for example, goes into the general text as its count.
 */
export function hoursLabel(hours: number, t: TFunction): string {
  if (hours === 0) return t('projectAdmin.reviewReminder.off');
  if (hours === 168) return t('projectAdmin.reviewReminder.week');
  return t('projectAdmin.reviewReminder.hours', { count: hours });
}

export const memberKey = ({ person }: ProjectReviewMember): string =>
  String(person?.userId || person?.email || '');
