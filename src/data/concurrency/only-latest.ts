/**
 * Of several runs of one thing, a load above all, only the last one begun counts. `begin()` starts a run
 * and gives its question: is it still wanted? After `drop()` none is, until the next begins.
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
