import { settings } from '@/services/settings';
import type { ForeignPageProps } from './ForeignPage.types';
import { MissingWebView } from './MissingWebView';
import { WebView } from './webView';

export const canShowForeignPages = WebView !== undefined;

export function ForeignPage({ url, title, onLoad, onError, shouldLoad, style }: ForeignPageProps) {
  if (!WebView) return <MissingWebView onError={onError} />;
  const endedBySystem = () => onError(new Error('The system ended the page'));
  return (
    <WebView
      // Video services refuse pages that don't say where they are embedded.
      source={{ uri: url, headers: { Referer: `${settings.webOrigin}/` } }}
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={false}
      allowsFullscreenVideo
      onLoadEnd={onLoad}
      onError={({ nativeEvent }) => onError(new Error(nativeEvent.description))}
      onRenderProcessGone={endedBySystem}
      onContentProcessDidTerminate={endedBySystem}
      {...(shouldLoad && {
        // Any other list makes the package open links in the system's browser by itself.
        originWhitelist: ['*'],
        // Android sends no `isTopFrame`.
        onShouldStartLoadWithRequest: (request) => request.isTopFrame === false || shouldLoad(request.url),
        setSupportMultipleWindows: false,
      })}
      accessibilityLabel={title}
      style={style}
    />
  );
}
