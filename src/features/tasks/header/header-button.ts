/** What all buttons of the task screen's header have in common. */
export const taskHeaderButton = { size: 34, hitSlop: 4, haptic: true } as const;
