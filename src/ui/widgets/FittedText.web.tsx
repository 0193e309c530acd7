import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';

/** A browser doesn't shrink texts by itself. */
export function FittedText({ minimumFontScale = 0.8, ...props }: TextProps) {
  const text = useRef<ComponentRef<typeof Text>>(null);
  const { fontSize = 14 } = StyleSheet.flatten(props.style) ?? {};
  useLayoutEffect(() => {
    const line = text.current as unknown as HTMLElement;
    const place = line.parentElement as HTMLElement;
    const shrink = () => {
      line.style.fontSize = `${fontSize}px`;
      const scale = line.clientWidth / line.scrollWidth;
      if (scale < 1) line.style.fontSize = `${fontSize * Math.max(scale, minimumFontScale)}px`;
    };
    const observer = new ResizeObserver(shrink);
    observer.observe(place);
    shrink();
    return () => observer.disconnect();
  });
  return <Text ref={text} numberOfLines={1} {...props} />;
}
