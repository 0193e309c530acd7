/*
 * Draws a row of icon buttons from a list of actions, which are all disabled together.
 */
import { View } from 'react-native';
import type { IconName } from '@/ui/icons';
import { useAppTheme } from '@/ui/theme';
import { HeaderButton } from '@/ui/widgets/HeaderButton';
import { createStyles } from './styles';

/**
 * Apart from `key`, which React keeps for itself, the fields are spread as props onto the
 * `HeaderButton` of `@/ui/widgets`. The one in this folder takes neither `disabled` nor `style`.
 */
export type SelectionAction = {
  key: string;
  icon: IconName;
  color: string;
  label: string;
  onPress: () => void;
};

/** What the page header offers for the selected cards. */
export function SelectionActions({ actions, disabled }: { actions: SelectionAction[]; disabled: boolean }) {
  const styles = createStyles(useAppTheme().colors);
  return (
    <View style={styles.bulkActions}>
      {actions.map(({ key, ...action }) => (
        <HeaderButton key={key} {...action} disabled={disabled} style={styles.bulkActionButton} />
      ))}
    </View>
  );
}
