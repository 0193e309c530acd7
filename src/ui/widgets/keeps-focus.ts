/** For buttons beside a field: in a browser, pressing one would blur the field, and its row might close. */
export const keepsFocus: object = { onMouseDown: (event: Event) => event.preventDefault() };
