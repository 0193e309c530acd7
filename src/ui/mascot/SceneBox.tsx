import type { ReactNode } from 'react';
import { View } from 'react-native';

type Props = { width: number; height: number; children: ReactNode };

/** The frame of a scene: decoration that takes no touches and isn't read out. */
export const SceneBox = ({ width, height, children }: Props) => (
  <View
    style={{ width, height, pointerEvents: 'none' }}
    aria-hidden
    accessibilityElementsHidden
    importantForAccessibility="no-hide-descendants"
  >
    {children}
  </View>
);
