import { type ReactElement, useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import type { State } from '@/data/state';
import { now } from '@/platform/clock';
import { ListCell } from './ListCell';
import { type Renewals, renewOutrun } from './outrun';
import { ROOM, STACKED } from './paint-hints';
import type { RowPlaces } from './row-places';
import { firstDrawn, nextDrawn, nextStepSize, piecesOf, type Step, type Viewport } from './row-window';

type Props<T> = {
  rows: readonly T[];
  renderRow: (item: T) => ReactElement;
  places: RowPlaces<T>;
  viewport: State<Viewport>;
  isKept: Step['isKept'];
};

/** Draws the rows in and around the viewport, a few more in each frame, and empty space for the others. */
export function DrawnRows<T>({ rows, renderRow, places, viewport, isKept }: Props<T>) {
  const show = (drawn: ReadonlySet<string>, renewals: Renewals) => ({
    rows,
    drawn,
    renewals,
    pieces: piecesOf(drawn, places.layoutOf(rows)),
  });
  const begin = (drawn: ReadonlySet<string>, renewals: Renewals) =>
    show(firstDrawn(drawn, places.layoutOf(rows), viewport.get()), renewals);
  const [shown, setShown] = useState(() => begin(new Set(), new Map()));
  if (shown.rows !== rows) {
    const keysOf = (each: readonly T[]) => places.layoutOf(each).keys;
    setShown(begin(shown.drawn, renewOutrun(shown.renewals, keysOf(shown.rows), keysOf(rows), isKept)));
  }
  const pace = useRef<{ size: number; steppedAt: number | null }>({ size: 1, steppedAt: null });

  useEffect(() => {
    let frame = 0;
    const step = () => {
      frame = 0;
      const { size: before, steppedAt } = pace.current;
      const size = steppedAt === null ? before : nextStepSize(before, now() - steppedAt);
      const drawn = nextDrawn(shown.drawn, places.layoutOf(rows), viewport.get(), { size, isKept });
      pace.current = { size, steppedAt: drawn === shown.drawn ? null : now() };
      if (drawn !== shown.drawn) setShown(show(drawn, shown.renewals));
    };
    const askForStep = () => {
      frame ||= requestAnimationFrame(step);
    };
    askForStep();
    const stop = viewport.subscribe(askForStep);
    return () => {
      stop();
      cancelAnimationFrame(frame);
    };
  });

  /** A row that is drawn anew is another one for React, and so is the space above it. */
  const nameOf = (key: string) => `${key} ${shown.renewals.get(key) ?? ''}`;
  return (
    <View style={STACKED}>
      {shown.pieces.map((piece) =>
        'room' in piece ? (
          <View key={`above ${nameOf(piece.key)}`} style={[ROOM, { height: piece.room }]} />
        ) : (
          <ListCell
            key={nameOf(piece.key)}
            cellKey={piece.key}
            item={shown.rows[piece.index]!}
            renderRow={renderRow}
          />
        ),
      )}
    </View>
  );
}
