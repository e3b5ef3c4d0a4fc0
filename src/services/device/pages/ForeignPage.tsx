import { useState } from 'react';
import { settings } from '@/services/settings';
import type { ForeignPageProps } from './ForeignPage.types';
import { MissingWebView } from './MissingWebView';
import { createTouchGuard, NO_DEVICES } from './pageRights';
import { WebView } from './webView';

export const canShowForeignPages = WebView !== undefined;

export function ForeignPage({ url, title, onLoad, onError, shouldLoad, style }: ForeignPageProps) {
  const [touches] = useState(createTouchGuard);
  if (!WebView) return <MissingWebView onError={onError} />;
  const endedBySystem = () => onError(new Error('The system ended the page'));
  return (
    <WebView
      {...NO_DEVICES}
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
        onShouldStartLoadWithRequest: (request) =>
          request.isTopFrame === false || shouldLoad(request.url, touches.isWished),
        onTouchStart: touches.noteTouch,
        setSupportMultipleWindows: false,
      })}
      accessibilityLabel={title}
      style={style}
    />
  );
}
