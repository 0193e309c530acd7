/*
 * Turns a linked row into a share action that loads the full record when pressed. The loaded
 * record goes into the screen state as `linkedShareTarget`. A failed or empty load ends in an
 * alert and leaves that state as it was.
 */
import { api } from '@/data/api';
import type { Id } from '@/data/records';
import { useTranslation } from '@/i18n';
import { useFailureAlert } from '@/ui/feedback';
import { useAppTheme } from '@/ui/theme';
import type { LinkedRow } from '../rules/tree-rows';
import type { LinkedShareTarget } from '../store/screen-state';
import { useTaskScreen } from '../TaskScreenContext';
import type { LinkedResourceAction } from './menu/LinkedResourceMenu';

/** Loads the whole record: the project's linked items have only what their rows show. */
export async function loadLinkedShare(type: LinkedShareTarget['type'], id: Id): Promise<LinkedShareTarget> {
  if (type === 'note') return { type, record: await api.getNote(id, { optional: true }) };
  const { checklist } = await api.getChecklistDetail(id, { fresh: true });
  return { type, record: checklist };
}

/** Opens the share sheet of a linked item. */
export function useShareAction({ entry: { type, item } }: LinkedRow): LinkedResourceAction {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useTaskScreen();
  const fail = useFailureAlert();
  const openLinkedShare = async () => {
    try {
      const target = await loadLinkedShare(type, item._id);
      // The note request is optional and may bring no record; throwing here sends that case
      // through the same alert as a failed request.
      if (!target.record) throw new Error(t('tasksPage.errors.tryAgain'));
      screen.set({ linkedShareTarget: target });
    } catch (error) {
      fail(t('taskLinks.actionFailed'), error);
    }
  };
  return {
    key: 'share',
    icon: 'share-social-outline',
    label: t('taskLinks.actions.share'),
    color: colors.text,
    // The promise can be dropped because `openLinkedShare` catches what its own steps throw.
    onPress: () => void openLinkedShare(),
  };
}
