import type { IconName } from '../icons';

export type MenuAction = {
  /** "close" marks the action that closes the menu; "edit" is never shown. */
  key: string;
  variant?: string;
  icon: IconName;
  label: string;
  /** For variants without a colour of their own. */
  color?: string;
  onPress?: () => void;
};

export type MenuActions = readonly (MenuAction | null | undefined | false)[];

export const closeActionOf = (actions: MenuActions): MenuAction | undefined =>
  present(actions).find((action) => action.key === 'close');

export const visibleActions = (actions: MenuActions, anchored: boolean): MenuAction[] =>
  present(actions).filter(({ key }) => key !== 'edit' && !(anchored && key === 'close'));

/** Closes the menu, then runs the action: the other way round, what the action opens could be closed too. */
export function runMenuAction(action: MenuAction, closeAction: MenuAction | undefined): void {
  if (action !== closeAction) closeAction?.onPress?.();
  action.onPress?.();
}

const present = (actions: MenuActions) => actions.filter((action): action is MenuAction => !!action);
