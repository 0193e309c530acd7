import { View } from 'react-native';
import { useHomeLook } from '../look/HomeLook';
import type { Scope } from '../sections/place';

/** A dot whose colour tells company work from personal work. */
export function ScopeDot({ scope }: { scope: Scope }) {
  const { styles } = useHomeLook();
  return <View style={scope === 'work' ? styles.workDot : styles.personalDot} />;
}
