import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';
import { usePageRestart, withoutFragment } from './pageRestart';
import type { StaticPageProps } from './StaticPage.types';

type Props = Omit<StaticPageProps, 'html'> & { source: { html: string } | { uri: string } };

/** A phone's web view for a single page or file. It runs no scripts and never leaves that page. */
export function StaticWebView({ source, title, onLink, onFailure }: Props) {
  const file = 'uri' in source ? source.uri : undefined;
  const follow = (url: string) => {
    if (/^https?:\/\//i.test(url)) onLink(url);
  };

  const restart = usePageRestart((url) => url === file, onFailure);

  return (
    <WebView
      key={restart.key}
      {...restart.handlers}
      source={source}
      // The page already has the text size of the system's settings.
      textZoom={100}
      javaScriptEnabled={false}
      allowingReadAccessToURL={file}
      // Without this, some links would open in the system's browser.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url, navigationType }) => {
        const address = withoutFragment(url);
        // A page that was passed as `html` has the address "about:blank".
        if (address === 'about:blank' || address === file) return true;
        // Android sends no type. On iOS, a frame or a refresh has the type "other".
        if (Platform.OS === 'android' || navigationType === 'click') follow(url);
        return false;
      }}
      onOpenWindow={({ nativeEvent }) => follow(nativeEvent.targetUrl)}
      onError={onFailure}
      onHttpError={onFailure}
      accessibilityLabel={title}
      style={{ flex: 1, backgroundColor: 'transparent' }}
    />
  );
}
