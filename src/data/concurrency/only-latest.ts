/**
 * Of several runs of the same work, such as a load, only the latest counts. `begin()` starts a run and
 * returns a function that tells whether it is still the latest. `drop()` makes all earlier runs outdated.
 */
export function onlyLatest() {
  let newest = 0;
  return {
    begin(): () => boolean {
      newest += 1;
      const own = newest;
      return () => own === newest;
    },
    drop(): void {
      newest += 1;
    },
  };
}
