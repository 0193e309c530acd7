/** Memoizes `make` per source object, for as long as that is in use. Other arguments make it run again. */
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
