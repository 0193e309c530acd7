/** Runs `work` on a few rows at a time. The results are in the order of the rows. */
export async function mapLimited<In, Out>(
  rows: readonly In[],
  work: (row: In) => Promise<Out>,
  atOnce = 4,
): Promise<Out[]> {
  const answers: Out[] = [];
  let next = 0;
  const worker = async () => {
    while (next < rows.length) {
      const own = next;
      next += 1;
      answers[own] = await work(rows[own] as In);
    }
  };
  await Promise.all(Array.from({ length: Math.min(atOnce, rows.length) }, worker));
  return answers;
}
