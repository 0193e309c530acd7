/*
 * Checks when removed cards are hidden, come back or are forgotten.
 */
import { expect, test } from 'vitest';
import { createDepartures } from './departures';

test('a card is away until a reading that began after its change has come', async () => {
  const departures = createDepartures();
  const away = () => [...departures.get()].join(' ');
  let accept = () => {};
  const change = departures.during(['a'], () => new Promise<void>((resolve) => (accept = resolve)));
  // Starts before the change is accepted, so it knows of no confirmed card, and finishing it later
  // must not release "a".
  const early = departures.beginReading();
  expect(away()).toBe('a');
  accept();
  await change;
  early();
  expect(away()).toBe('a');
  departures.beginReading()();
  expect(away()).toBe('');
});

test('of a refused change only the cards that the server did not take come back', async () => {
  const departures = createDepartures();
  departures.confirm(['old']);
  const change = departures.during(['a', 'b', 'c'], async () => {
    // Confirmed halfway, so the failure brings back only "a" and "c"; "old" was never part of this
    // change.
    departures.confirm(['b']);
    throw new Error('refused');
  });
  await expect(change).rejects.toThrow('refused');
  expect([...departures.get()].sort()).toEqual(['b', 'old']);
});
