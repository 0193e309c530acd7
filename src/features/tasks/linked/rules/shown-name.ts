import type { TFunction } from 'i18next';
import type { LinkedResourceEntry } from '../../rules/linked-entries';

/** What a linked item is called, also while it has no name. */
export const shownName = ({ type, item }: LinkedResourceEntry, t: TFunction): string =>
  type === 'note'
    ? item.title || t('taskLinks.untitledNote')
    : item.fileName || t('taskLinks.untitledChecklist');
