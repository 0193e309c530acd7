import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';

// Icons are letters of a font that no screen reader can say. Their meaning is in a text or label nearby.
Object.assign(Ionicons.defaultProps, { 'aria-hidden': true });

export { Ionicons };
export type IconName = ComponentProps<typeof Ionicons>['name'];
