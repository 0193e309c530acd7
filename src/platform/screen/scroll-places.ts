/** A phone keeps the lists of a covered screen as they are. */
export function keepScrollPlaces(): void {}
