/** For what is pressed beside a field. A browser else takes the focus from the field first, which may end its row. */
export const keepsFocus: object = { onMouseDown: (event: Event) => event.preventDefault() };
