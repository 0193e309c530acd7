import Svg, { Path } from 'react-native-svg';

export type LineIconProps = {
  /** In a square of `box` units. */
  path: string;
  box: number;
  size: number;
  color: string;
  lineWidth?: number;
};

/** An icon of round lines, for what the icon font lacks. */
export const LineIcon = ({ path, box, size, color, lineWidth = 2 }: LineIconProps) => (
  <Svg width={size} height={size} viewBox={`0 0 ${box} ${box}`}>
    <Path
      d={path}
      stroke={color}
      strokeWidth={lineWidth}
      fill="none"
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg>
);
