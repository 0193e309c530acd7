import Ionicons from '@expo/vector-icons/Ionicons';
import { fonts } from './tokens';

type Face = (typeof fonts)[keyof typeof fonts];

const inTheApp = Object.values(fonts).map((face) => [face, `asset:///fonts/${face}.ttf`]);

/** Every face the app draws with. All but the icon font lie in the Android app itself, put there by its build. */
export const fontFiles = {
  ...(Object.fromEntries(inTheApp) as Record<Face, string | number>),
  ...Ionicons.font,
};
