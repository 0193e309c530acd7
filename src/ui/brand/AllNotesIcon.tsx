import Svg, { Path } from 'react-native-svg';

type Props = { size?: number; color?: string; active?: boolean };

const BACK_SHEET = 'M5.2 18.6 3.1 7.6a2.5 2.5 0 0 1 2-2.9l6.5-1.3';
const PAGE = 'M10 6.5h6.2l4.3 4.3V19a2.5 2.5 0 0 1-2.5 2.5h-8A2.5 2.5 0 0 1 7.5 19V9A2.5 2.5 0 0 1 10 6.5Z';
const FOLD = 'M16.2 6.5v3a1.3 1.3 0 0 0 1.3 1.3h3';
const TEXT_LINES = 'M11 14.5h6M11 17.8h3.5';

/** Two sheets of paper: the icon of the page that shows all content. */
export function AllNotesIcon({ size = 24, color = '#000', active = false }: Props) {
  const line = {
    stroke: color,
    strokeWidth: 1.7,
    strokeLinecap: 'round',
    strokeLinejoin: 'round',
    fill: 'none',
  } as const;
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24">
      <Path {...line} d={BACK_SHEET} />
      <Path {...line} d={PAGE} fill={active ? color : 'none'} fillOpacity={0.18} />
      <Path {...line} d={FOLD} />
      <Path {...line} d={TEXT_LINES} />
    </Svg>
  );
}
