import type { ParseKeys } from 'i18next';

/** The key of a text. Only together with a default text does `t` take any other. */
export type TextKey = ParseKeys;

type Within<Key, Group extends string> = Key extends `${Group}.${infer Name}` ? Name : never;
/** The names in a group: ``t(`home.guide.${name}`)`` takes a `TextIn<'home.guide'>`. */
export type TextIn<Group extends string> = Within<TextKey, Group>;
