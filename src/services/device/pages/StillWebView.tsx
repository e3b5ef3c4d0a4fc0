import { Platform } from 'react-native';
import { WebView } from 'react-native-webview';
import { addressOf, usePageStart } from './pageStart';
import type { StaticPageProps } from './StaticPage.types';

type Props = Omit<StaticPageProps, 'html'> & { source: { html: string } | { uri: string } };

/** A phone's web view that shows one page or one file, runs no script, and goes nowhere else. */
export function StillWebView({ source, title, onLink, onFailure }: Props) {
  const file = 'uri' in source ? source.uri : undefined;
  const follow = (url: string) => {
    if (/^https?:\/\//i.test(url)) onLink(url);
  };

  const start = usePageStart((url) => url === file, onFailure);

  return (
    <WebView
      key={start.key}
      {...start.handlers}
      source={source}
      // The page is already set in the size that the user has chosen for the system.
      textZoom={100}
      javaScriptEnabled={false}
      allowingReadAccessToURL={file}
      // Any other list makes the package open links in the system's browser by itself.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url, navigationType }) => {
        const address = addressOf(url);
        if (address === 'about:blank' || address === file) return true;
        // Android tells no type. On iOS, "other" is the page's own doing: a frame, or a refresh.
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
