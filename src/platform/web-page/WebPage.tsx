import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';
import { type PageSource, pageDocument, serializeForInjectedJavaScript } from './document.ts';

export type WebPageRef = { send: (message: object) => void; focus: () => void };

export type WebPageProps = {
  ref?: Ref<WebPageRef>;
  /** Read once. The page starts anew, and says so by its own first message, when the phone has shut it. */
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
 * A page of ours within the app. It fills its parent, lets what lies behind it shine through, can go nowhere else,
 * and reaches neither files nor the sign-in.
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
      // Every address reaches the filter below; one that isn't listed here would be opened by the view itself.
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
