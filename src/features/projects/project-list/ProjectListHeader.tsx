import { useTranslation } from '@/i18n';
import {
  ListHeader,
  type Selection,
  type SelectionAction,
  SelectionActions,
  useSelectedKeys,
} from '@/shell/card-list';
import { HeaderButton } from '@/ui/HeaderButton';
import type { IconName } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { SCOPES, type Scope } from './rules/scopes';
import type { ProjectChanges } from './useProjectChanges';

const LOOKS: Record<Scope, { on: IconName; off: IconName; label: string }> = {
  active: { on: 'folder', off: 'folder-outline', label: 'showActive' },
  archive: { on: 'archive', off: 'archive-outline', label: 'showArchived' },
  trash: { on: 'trash', off: 'trash-outline', label: 'showTrash' },
};

type Props = {
  scope: Scope;
  selection: Selection;
  bulk: ProjectChanges['bulk'];
  onScope: (scope: Scope) => void;
  onBeforeSidebar: () => void;
};

export function ProjectListHeader({ scope, selection, bulk, onScope, onBeforeSidebar }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const count = useSelectedKeys(selection).size;
  const isActive = scope === 'active';
  const isTrash = scope === 'trash';
  const actions: SelectionAction[] = [
    {
      key: 'put',
      icon: isActive ? 'archive-outline' : 'arrow-undo-outline',
      color: isActive ? colors.text : colors.success,
      label: t(`projectNotesPage.bulk.${isActive ? 'archive' : 'restore'}Title`),
      onPress: () => bulk('put', selection),
    },
    {
      key: 'throwAway',
      icon: isTrash ? 'trash' : 'trash-outline',
      color: colors.danger,
      label: t(`projectNotesPage.bulk.${isTrash ? 'deleteForever' : 'trash'}Title`),
      onPress: () => bulk('throwAway', selection),
    },
    {
      key: 'close',
      icon: 'close',
      color: colors.text,
      label: t('projectNotesPage.accessibility.closeSelection'),
      onPress: selection.clear,
    },
  ];
  return (
    <ListHeader title={t('projectNotesPage.title')} count={count} onBeforeSidebar={onBeforeSidebar}>
      {count > 0 ? (
        <SelectionActions disabled={false} actions={actions} />
      ) : (
        SCOPES.map((each) => {
          const { on, off, label } = LOOKS[each];
          const isCurrent = each === scope;
          return (
            <HeaderButton
              key={each}
              icon={isCurrent ? on : off}
              color={isCurrent ? (each === 'trash' ? colors.danger : colors.primary) : colors.muted}
              label={t(`projectNotesPage.accessibility.${label}`)}
              selected={isCurrent}
              onPress={() => onScope(each)}
            />
          );
        })
      )}
    </ListHeader>
  );
}
