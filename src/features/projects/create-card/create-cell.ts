/** The place in the grid where a new project gets its name. */
export const CREATE_CELL = { _id: '__project_create__', resourceType: 'project-create' } as const;

export const withCreateCell = <T>(cards: readonly T[], isNaming: boolean) =>
  isNaming ? [...cards.slice(0, 1), CREATE_CELL, ...cards.slice(1)] : cards;
