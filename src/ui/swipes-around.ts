import { createContext } from 'react';
import type { PanGesture } from 'react-native-gesture-handler';

/** The sideways swipes around a part of the screen: the sidebar's, and those of the lists that it lies in. */
export const SwipesAround = createContext<PanGesture[]>([]);
