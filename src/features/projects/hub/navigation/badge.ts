const isCount = (count: number | undefined): count is number => Number.isFinite(count) && Number(count) > 0;

/** Undefined without a count above 0: no badge shows then. */
export const badge = (count: number | undefined): number | undefined => (isCount(count) ? count : undefined);

export const labelled = (label: string, count: number | undefined): string =>
  isCount(count) ? `${label}, ${count}` : label;
