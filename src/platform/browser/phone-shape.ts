import { Dimensions } from 'react-native';

const WIDE = '(min-width: 600px)';
const PHONE_WIDTH = 430;

// With a transform, the body contains whatever has a fixed position: sheets, menus and dialogs stay inside.
// Focus outlines are hidden on fields, which show a caret, and on elements that no key reaches.
const shape = `input, textarea, [tabindex="-1"] { outline: none }
@media ${WIDE} {
  html { background: #0b2127 }
  body { width: ${PHONE_WIDTH}px; margin: 0 auto; transform: translate(0) }
}`;

/** In a wide window, centres the app at a phone's width, and tells it that the screen is no wider. */
export function keepPhoneShape(): void {
  const style = document.createElement('style');
  style.textContent = shape;
  document.head.append(style);
  const narrow = () => {
    if (!window.matchMedia(WIDE).matches) return;
    const { height } = Dimensions.get('window');
    Object.assign(Dimensions.get('window'), { width: PHONE_WIDTH });
    Object.assign(Dimensions.get('screen'), { width: PHONE_WIDTH, height });
  };
  narrow();
  // Subscribed before all others, so that they get the phone's width.
  Dimensions.addEventListener('change', narrow);
}

export const appLeft = (): number => document.body.getBoundingClientRect().left;
