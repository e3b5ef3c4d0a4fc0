import { useEffect, useRef } from 'react';
import { WebView } from 'react-native-webview';
import type { SandboxedPageProps } from './SandboxedPage.types';

export function SandboxedPage({
  connect,
  html,
  baseUrl,
  onMessage,
  onFailure,
  isScrollable,
  title,
  style,
}: SandboxedPageProps) {
  const webView = useRef<WebView>(null);
  useEffect(() => {
    connect?.((name) => webView.current?.injectJavaScript(`window.${name} && window.${name}(); true;`));
    return () => connect?.(null);
  }, [connect]);

  return (
    <WebView
      ref={webView}
      source={{ html, baseUrl }}
      // Any other list makes the package open links in the system's browser by itself.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url, isTopFrame }) =>
        !isTopFrame || url === baseUrl || url === 'about:blank'
      }
      onMessage={({ nativeEvent }) => onMessage(nativeEvent.data)}
      onError={onFailure}
      onRenderProcessGone={onFailure}
      onContentProcessDidTerminate={onFailure}
      scrollEnabled={false}
      bounces={false}
      showsVerticalScrollIndicator={false}
      nestedScrollEnabled={isScrollable}
      accessibilityLabel={title}
      style={[{ backgroundColor: 'transparent' }, style]}
    />
  );
}
