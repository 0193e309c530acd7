import { useEffect, useState } from 'react';
import { Dimensions } from 'react-native';
import { KeyboardEvents } from 'react-native-keyboard-controller';

/** The keyboard's upper edge in the window while it is up, else null. */
export function useKeyboardTop(isWatching: boolean): number | null {
  const [top, setTop] = useState<number | null>(null);
  useEffect(() => {
    if (!isWatching) return;
    const subscriptions = [
      KeyboardEvents.addListener('keyboardDidShow', ({ height }) =>
        setTop(Dimensions.get('window').height - height),
      ),
      KeyboardEvents.addListener('keyboardDidHide', () => setTop(null)),
    ];
    return () => {
      for (const subscription of subscriptions) subscription.remove();
      setTop(null);
    };
  }, [isWatching]);
  return top;
}
