import { useState } from 'react';
import { StyleSheet } from 'react-native';
import type { WorkspaceFilter } from '@/data/api';
import { useTranslation } from '@/i18n';
import { radius, useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { useWorkspace } from '@/ui/workspace';
import { WorkspaceFilterMenu } from '@/ui/workspace-filter';
import { tintOf, useTypeColors } from './palette';

const LOOKS = {
  all: { icon: 'grid-outline', label: 'workspaceProjects.nav.all' },
  personal: { icon: 'person-outline', label: 'workspaceProjects.nav.personal' },
  company: { icon: 'layers-outline', label: null },
} as const;

/** Chooses the workspace that the calendar shows. */
export function WorkspaceButton() {
  const { t } = useTranslation();
  const { colors } = useAppTheme();
  const { shared } = useTypeColors();
  const { workspaceFilters, selectedFilter, selectFilter } = useWorkspace();
  const [isOpen, setIsOpen] = useState(false);
  const keyOf = ({ id }: WorkspaceFilter) => String(id);
  return (
    <>
      <HeaderButton
        icon="layers-outline"
        label={t('workspaceProjects.nav.workspace')}
        expanded={isOpen}
        color={isOpen || selectedFilter.type !== 'all' ? shared : colors.muted}
        style={isOpen ? { ...styles.button, backgroundColor: tintOf(shared) } : styles.button}
        onPress={() => setIsOpen(!isOpen)}
      />
      <WorkspaceFilterMenu
        visible={isOpen}
        placement="topRight"
        selectedKey={keyOf(selectedFilter)}
        items={workspaceFilters.map((filter) => {
          const { icon, label } = LOOKS[filter.type] ?? LOOKS.company;
          return { key: keyOf(filter), type: filter.type, icon, label: label ? t(label) : filter.label };
        })}
        onClose={() => setIsOpen(false)}
        onSelect={(key) => {
          setIsOpen(false);
          const filter = workspaceFilters.find((one) => keyOf(one) === key);
          if (filter) void selectFilter(filter);
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({ button: { borderRadius: radius.md } });
