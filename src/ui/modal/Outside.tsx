import { Pressable, StyleSheet } from 'react-native';
import { onActivate } from '../widgets/on-activate';

type Props = {
  /** Makes it a button for screen readers too. */
  label?: string;
  onPress?: () => void;
};

/** The place beside a sheet or menu, which closes it. The Tab key passes it by. */
export const Outside = ({ label, onPress }: Props) => (
  <Pressable
    accessibilityRole={label ? 'button' : undefined}
    accessibilityLabel={label}
    accessible={!!label}
    focusable={false}
    // What can't take the focus has no click on Android: TalkBack would touch its middle, where the sheet may lie.
    {...(label ? onActivate(onPress) : undefined)}
    onPress={onPress}
    style={StyleSheet.absoluteFill}
  />
);
