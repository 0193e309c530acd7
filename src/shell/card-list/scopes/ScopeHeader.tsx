import { useTranslation } from '@/i18n';
import { useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { ListHeader } from '../ListHeader';
import { type SelectionAction, SelectionActions } from '../SelectionActions';
import type { Selection } from '../selection';
import { createStyles } from '../styles';
import { useSelectedKeys } from '../useSelection';
import { type ListTexts, SCOPES, type Scope } from './scopes';

const LABELS = { active: 'showActive', archive: 'showArchived', trash: 'showTrash' } as const;

type Props = {
  texts: ListTexts;
  /** The icon of the button that shows the active records. */
  activeIcon: 'folder' | 'checkbox' | 'document-text';
  scope: Scope;
  selection: Selection;
  /** Actions for a selection, shown before those that all these lists have. */
  moreActions?: readonly SelectionAction[];
  onBulk: (step: 'put' | 'throwAway', selection: Selection) => void;
  /** Also called for the list that is shown: some screens then return to the active records. */
  onScope: (scope: Scope) => void;
  onBeforeSidebar: () => void;
};

/** The header of a list with an archive and a trash: buttons that open them, or actions for the selection. */
export function ScopeHeader({ texts, activeIcon, scope, selection, moreActions = [], ...on }: Props) {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const styles = createStyles(colors);
  const count = useSelectedKeys(selection).size;
  const isActive = scope === 'active';
  const isTrash = scope === 'trash';
  const icons = { active: activeIcon, archive: 'archive', trash: 'trash' } as const;
  const actions: SelectionAction[] = [
    ...moreActions,
    {
      key: 'put',
      icon: isActive ? 'archive-outline' : 'arrow-undo-outline',
      color: isActive ? colors.text : colors.success,
      label: t(`${texts}.bulk.${isActive ? 'archive' : 'restore'}Title`),
      onPress: () => on.onBulk('put', selection),
    },
    {
      key: 'throwAway',
      icon: isTrash ? 'trash' : 'trash-outline',
      color: colors.danger,
      label: t(`${texts}.bulk.${isTrash ? 'deleteForever' : 'trash'}Title`),
      onPress: () => on.onBulk('throwAway', selection),
    },
    {
      key: 'close',
      icon: 'close',
      color: colors.text,
      label: t(`${texts}.accessibility.closeSelection`),
      onPress: selection.clear,
    },
  ];
  return (
    <ListHeader title={t(`${texts}.title`)} count={count} onBeforeSidebar={on.onBeforeSidebar}>
      {count > 0 ? (
        <SelectionActions disabled={false} actions={actions} />
      ) : (
        SCOPES.map((each) => {
          const isCurrent = each === scope;
          return (
            <HeaderButton
              key={each}
              icon={isCurrent ? icons[each] : `${icons[each]}-outline`}
              color={isCurrent ? (each === 'trash' ? colors.danger : colors.primary) : colors.muted}
              label={t(`${texts}.accessibility.${LABELS[each]}`)}
              selected={isCurrent}
              onPress={() => on.onScope(each)}
              style={styles.bulkActionButton}
            />
          );
        })
      )}
    </ListHeader>
  );
}
