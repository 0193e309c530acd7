/** For buttons beside a field: in a browser a press would take its focus, which may close the field's row. */
export const keepsFocus: object = { onMouseDown: (event: Event) => event.preventDefault() };
