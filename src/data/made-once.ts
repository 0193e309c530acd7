/** Memoizes `make` for each source object. `make` runs again if the other arguments differ from last time. */
export function madeOnce<Source extends object, Rest extends unknown[], Made>(
  make: (source: Source, ...rest: Rest) => Made,
): (source: Source, ...rest: Rest) => Made {
  const known = new WeakMap<Source, { rest: Rest; made: Made }>();
  return (source, ...rest) => {
    const last = known.get(source);
    if (last?.rest.every((value, place) => Object.is(value, rest[place]))) return last.made;
    const made = make(source, ...rest);
    known.set(source, { rest, made });
    return made;
  };
}
