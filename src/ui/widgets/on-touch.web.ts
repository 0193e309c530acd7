/** Of a mouse, a browser tells no touches. Without a delay of 0, a quick click would be told of too late. */
export const onTouch = (act: () => void): object => ({ onPressIn: act, delayPressIn: 0 });
