import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, type TextProps } from 'react-native';

/** A browser doesn't shrink texts by itself. */
export function FittedText({ minimumFontScale = 0.8, ...props }: TextProps) {
  const text = useRef<ComponentRef<typeof Text>>(null);
  const { fontSize = 14 } = StyleSheet.flatten(props.style) ?? {};
  useLayoutEffect(() => {
    const line = text.current as unknown as HTMLElement;
    const shrink = () => {
      line.style.fontSize = `${fontSize}px`;
      if (line.scrollWidth <= line.clientWidth) return;
      const scale = Math.max((line.clientWidth - 1) / line.scrollWidth, minimumFontScale);
      line.style.fontSize = `${fontSize * scale}px`;
    };
    shrink();
    // Something beside the text may take its room later. Wait a frame: a browser reports an error if an
    // observer resizes what it observes.
    const observer = new ResizeObserver(() => requestAnimationFrame(shrink));
    observer.observe(line);
    return () => observer.disconnect();
  });
  return <Text ref={text} numberOfLines={1} {...props} />;
}
