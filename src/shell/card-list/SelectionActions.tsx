import { View } from 'react-native';
import type { IconName } from '@/ui/icons';
import { HeaderButton } from '@/ui/widgets/HeaderButton';

export type SelectionAction = {
  key: string;
  icon: IconName;
  color: string;
  label: string;
  onPress: () => void;
};

/** What the page header offers for the selected cards. */
export function SelectionActions({ actions, disabled }: { actions: SelectionAction[]; disabled: boolean }) {
  return (
    <View style={{ flexDirection: 'row', alignItems: 'center' }}>
      {actions.map(({ key, ...action }) => (
        <HeaderButton key={key} size={34} {...action} disabled={disabled} />
      ))}
    </View>
  );
}
