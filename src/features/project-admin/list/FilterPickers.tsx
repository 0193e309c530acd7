/*
 * Offers the choices for the person and priority filters in two option sheets, of which at most
 * one is visible, because both compare their kind with the single `layer` in the screen store. A
 * choice is written to `filters` there, and closing sets the layer back to null.
 */
import type { TaskPriority } from '@/data/records';
import { useTranslation } from '@/i18n';
import { OptionModal } from '@/ui/option-sheet';
import { TASK_PRIORITIES } from '@/ui/task-priorities';
import { useAppTheme } from '@/ui/theme';
import { useConsole, useReview, useScreen } from '../ConsoleContext';
import { type Filters, personKey, personName } from '../rules/entries';
import { NOTHING_SELECTED } from '../store/console-state';

/**
 * Stands for no filter in the option lists, whose other values are keys or priorities. It is
 * turned into null before it is stored and back from null for `selected`, so it never reaches
 * `filters`.
 */
const ALL = '__all';

export function FilterPickers() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { screen } = useConsole();
  const open = useScreen(({ layer }) => layer?.kind);
  const filters = useScreen((state) => state.filters);
  const members = useReview((review) => review?.members) ?? [];
  // Keyed by person, so someone listed twice gives one option; members without a person are
  // skipped.
  const filterPeople = new Map(
    members.flatMap(({ person }) => (person ? [[personKey(person), person]] : [])),
  );
  // Merges into the current filters, so choosing a priority keeps the person. The selection is
  // reset in the same update, since it was made among differently filtered entries.
  const choose = (change: Partial<Filters>) =>
    screen.set({ filters: { ...filters, ...change }, ...NOTHING_SELECTED });
  const close = () => screen.set({ layer: null });
  return (
    <>
      <OptionModal
        visible={open === 'person'}
        title={t('projectAdmin.filters.personTitle')}
        options={[
          { value: ALL, label: t('projectAdmin.filters.allPeople') },
          ...[...filterPeople].map(([value, person]) => ({ value, label: personName(person) })),
        ]}
        selected={filters.person ?? ALL}
        onSelect={(value) => choose({ person: value === ALL ? null : value })}
        onClose={close}
      />
      <OptionModal
        visible={open === 'priority'}
        title={t('projectAdmin.filters.priorityTitle')}
        options={[
          { value: ALL, label: t('projectAdmin.filters.allPriorities') },
          ...TASK_PRIORITIES.map(([value, color]) => ({
            value,
            label: t(`taskDetail.priority.${value}`),
            color: colors[color],
          })),
        ]}
        selected={filters.priority ?? ALL}
        onSelect={(value) => choose({ priority: value === ALL ? null : (value as TaskPriority) })}
        onClose={close}
      />
    </>
  );
}
