import type { TextStyle } from 'react-native';

/** Lets a field of several lines grow with its text. Phones do so anyway; browsers have to be told. */
export const growingField = { fieldSizing: 'content' } as TextStyle;
