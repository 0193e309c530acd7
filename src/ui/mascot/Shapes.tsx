import type { ComponentType, ReactNode } from 'react';
import { Circle, Ellipse, G, Path, Rect } from 'react-native-svg';
import type { KelpoShape } from './shape';

type Attributes = Omit<KelpoShape, 'tag' | 'children'> & { children?: ReactNode };

const elements = {
  path: Path,
  rect: Rect,
  ellipse: Ellipse,
  circle: Circle,
  g: G,
} as Record<KelpoShape['tag'], ComponentType<Attributes>>;

/** Draws a list of shapes, the first at the bottom. */
export function Shapes({ shapes }: { shapes: readonly KelpoShape[] }) {
  return shapes.map(({ tag, children, ...attributes }, index) => {
    const Element = elements[tag];
    return (
      // biome-ignore lint/suspicious/noArrayIndexKey: a drawing's shapes never change places
      <Element key={index} {...attributes}>
        {children && <Shapes shapes={children} />}
      </Element>
    );
  });
}
