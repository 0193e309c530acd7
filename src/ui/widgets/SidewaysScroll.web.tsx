import type { Ref } from 'react';
import { ScrollView, type ScrollViewInstance, type ScrollViewProps } from 'react-native';

type Props = Omit<ScrollViewProps, 'horizontal'> & { ref?: Ref<ScrollViewInstance> };

/** In a browser, the innermost part that scrolls gets the touches by itself. */
export const SidewaysScroll = (props: Props) => <ScrollView horizontal {...props} />;
