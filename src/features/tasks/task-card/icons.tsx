import Svg, { Path } from 'react-native-svg';

type Props = { size: number; color: string };

const line = { fill: 'none', strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

export const DoubleChevron = ({ size, color }: Props) => (
  <Svg width={size} height={size} viewBox="0 0 22 22">
    <Path d="M6 6l5 5-5 5M11.5 6l5 5-5 5" stroke={color} strokeWidth={2} {...line} />
  </Svg>
);

export const PageWithPlus = ({ size, color }: Props) => (
  <Svg width={size} height={size} viewBox="0 0 19 19">
    <Path
      d="M11 1.8H4.5A1.5 1.5 0 0 0 3 3.3v12.4a1.5 1.5 0 0 0 1.5 1.5h10a1.5 1.5 0 0 0 1.5-1.5V6.8zM11 1.8v5h5M9.5 9v5.4M6.8 11.7h5.4"
      stroke={color}
      strokeWidth={1.4}
      {...line}
    />
  </Svg>
);
