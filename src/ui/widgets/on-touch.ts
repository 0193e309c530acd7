/**
 * Acts as soon as the finger is down. In a list whose field is being written in, a phone's press never comes: the list
 * takes it to put the keyboard away.
 */
export const onTouch = (act: () => void): object => ({ onTouchStart: act });
