import { LinearGradient } from 'expo-linear-gradient';
import type { StyleProp, ViewStyle } from 'react-native';

export type BranchLineProps = { colors: [top: string, bottom: string]; style: StyleProp<ViewStyle> };

export const BranchLine = (props: BranchLineProps) => <LinearGradient {...props} />;
