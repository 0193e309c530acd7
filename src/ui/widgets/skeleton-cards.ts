const PRESETS = [
  { height: 196, bars: 3 },
  { height: 152, bars: 1 },
  { height: 168, bars: 2 },
  { height: 218, bars: 4 },
  { height: 144, bars: 1 },
  { height: 186, bars: 3 },
];

export type SkeletonCard = {
  id: number;
  height: number;
  hasShortTitle: boolean;
  bars: { id: number; width: '67%' | '91%' }[];
};

function skeletonCard(id: number): SkeletonCard {
  const { height, bars } = PRESETS[id % PRESETS.length]!;
  return {
    id,
    height,
    hasShortTitle: id % 3 === 0,
    bars: Array.from({ length: bars }, (_, bar) => ({
      id: bar,
      width: bars > 1 && bar === bars - 1 ? '67%' : '91%',
    })),
  };
}

/** The cards of the left and of the right column. */
export function skeletonColumns(count: number): [SkeletonCard[], SkeletonCard[]] {
  const cards = Array.from({ length: count }, (_, id) => skeletonCard(id));
  return [cards.filter(({ id }) => id % 2 === 0), cards.filter(({ id }) => id % 2 === 1)];
}
