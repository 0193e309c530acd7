type Dates = { startDate?: string | null; dueDate?: string | null };

export type TaskDates = { startDate: string | null; dueDate: string | null };

/** An item's own dates, or those of its task if the item has none at all. */
export function effectiveItemDates(
  item: Dates | null | undefined,
  parent: Dates | null | undefined,
): TaskDates & { inherited: boolean } {
  const hasOwn = !!(item?.startDate || item?.dueDate);
  const { startDate, dueDate } = (hasOwn ? item : parent) ?? {};
  return {
    startDate: startDate || null,
    dueDate: dueDate || null,
    inherited: !hasOwn && !!(startDate || dueDate),
  };
}
