export { DrawingSurface, type Surface, type SurfaceFonts } from './DrawingSurface';
export type * from './picture';
