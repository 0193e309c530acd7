import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { type PageSource, pageDocument, serializeForInjectedJavaScript } from './document.ts';

export type WebPageRef = { send: (message: object) => void; focus: () => void };

export type WebPageProps = {
  ref?: Ref<WebPageRef>;
  /** Only read once. If the phone ends the page, it starts again and sends its first message again. */
  source: PageSource;
  /** What the page is, for a screen reader. */
  label?: string;
  onMessage: (message: unknown) => void;
};

const parse = (text: string): unknown => {
  try {
    return JSON.parse(text);
  } catch {
    return null;
  }
};

/**
 * Shows a page of our own within the app. It fills its parent and has a transparent background. It can't open
 * other addresses, and reaches neither files nor the sign-in.
 */
export function WebPage({ ref, source, label, onMessage }: WebPageProps) {
  const view = useRef<WebView<object>>(null);
  const [html] = useState(() => pageDocument(source));
  const [life, setLife] = useState(0);

  useImperativeHandle(ref, () => ({
    send: (message) =>
      view.current?.injectJavaScript(`host.receive(${serializeForInjectedJavaScript(message)}); true;`),
    focus: () => view.current?.requestFocus(),
  }));

  return (
    <WebView<object>
      key={life}
      ref={view}
      source={{ html }}
      style={styles.clear}
      containerStyle={styles.clear}
      accessibilityLabel={label}
      // With "*", every address reaches the filter below. Any not listed here would open outside the app.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url }) => url === '' || url === 'about:blank'}
      onMessage={({ nativeEvent }) => onMessage(parse(nativeEvent.data))}
      onRenderProcessGone={() => setLife(life + 1)}
      mixedContentMode="never"
      allowFileAccess={false}
      allowUniversalAccessFromFileURLs={false}
      setSupportMultipleWindows={false}
      setBuiltInZoomControls={false}
      textZoom={100}
      overScrollMode="never"
      bounces={false}
      showsHorizontalScrollIndicator={false}
      showsVerticalScrollIndicator={false}
    />
  );
}

const styles = StyleSheet.create({ clear: { flex: 1, backgroundColor: 'transparent' } });
