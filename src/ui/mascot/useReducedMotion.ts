import { useEffect, useState } from 'react';
import { useReducedMotion as useReducedMotionAtStart } from 'react-native-reanimated';
import { watchReducedMotion } from '@/platform/screen/reduced-motion';

/** Whether the user asks for less motion, also when that changes while the app runs. */
export function useReducedMotion(): boolean {
  const [reduced, setReduced] = useState(useReducedMotionAtStart());
  useEffect(() => watchReducedMotion(setReduced), []);
  return reduced;
}
