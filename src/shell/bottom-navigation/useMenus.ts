import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { MENU_WIDTH, menuLeft } from './layout';

type MenuName = keyof typeof MENU_WIDTH;

/** The bar's menus, of which at most one is open. Each keeps its place while it fades out. */
export function useMenus() {
  const { width } = useWindowDimensions();
  const [shown, setShown] = useState<MenuName | null>(null);
  const [left, setLeft] = useState<Record<MenuName, number>>({ workspace: 0, content: 0 });
  const opener = (name: MenuName) => (touchX: number) => {
    setLeft((places) => ({ ...places, [name]: menuLeft(touchX, MENU_WIDTH[name], width) }));
    setShown(name);
  };
  return {
    shown,
    left,
    open: { workspace: opener('workspace'), content: opener('content') },
    close: () => setShown(null),
  };
}
