/** The one action menu that is open in the whole app. */
type OpenMenu = { dismiss: () => void };

let active: OpenMenu | null = null;
let activeAtTouchStart: OpenMenu | null = null;

/** Registers an opened menu and closes the one before it. Returns a function that unregisters it. */
export function openActionMenu(dismiss: () => void): () => void {
  const menu = { dismiss };
  const previous = active;
  active = menu;
  previous?.dismiss();
  return () => {
    if (active === menu) active = null;
  };
}

export function dismissActiveActionMenu(): void {
  active?.dismiss();
}

/** For the root view: a touch closes the menu that was open when it began, never the one that it opened. */
export const closeMenuOnTouch = {
  onTouchStart: () => {
    activeAtTouchStart = active;
  },
  onTouchEnd: () => {
    if (activeAtTouchStart === active) dismissActiveActionMenu();
    activeAtTouchStart = null;
  },
};
