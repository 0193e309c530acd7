import Ionicons from '@expo/vector-icons/Ionicons';
import type { ComponentProps } from 'react';

// Each is a letter that no screen reader can say. What it means stands beside it, or in its button's label.
Object.assign(Ionicons.defaultProps, { 'aria-hidden': true });

export { Ionicons };
export type IconName = ComponentProps<typeof Ionicons>['name'];
