import type { TFunction } from 'i18next';
import type { LinkedResourceEntry } from '../../rules/linked-entries';

/** A linked item's name, or a placeholder if it has none. */
export const shownName = ({ type, item }: LinkedResourceEntry, t: TFunction): string =>
  type === 'note'
    ? item.title || t('taskLinks.untitledNote')
    : item.fileName || t('taskLinks.untitledChecklist');
