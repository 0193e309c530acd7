import type { Ref } from 'react';
import type { HostInstance, PressableProps } from 'react-native';
// @ts-expect-error: it has no types.
import NativePressable from '../../../node_modules/react-native/Libraries/Components/Pressable/Pressable';
import { useInTurn } from './turns';

/** React Native's `Pressable`, whose presses wait for their turn. */
export default function Pressable({ onPress, ...props }: PressableProps & { ref?: Ref<HostInstance> }) {
  const press = useInTurn(props.disabled ? null : onPress);
  return <NativePressable {...props} onPress={onPress && press} />;
}
