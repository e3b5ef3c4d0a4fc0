import { type ComponentRef, useImperativeHandle, useRef, useState } from 'react';
import { settings } from '@/services/settings';
import type { ForeignPageProps } from './ForeignPage.types';
import { MissingWebView } from './MissingWebView';
import { usePageRestart } from './pageRestart';
import { DENY_DEVICES, trackTouches } from './pageRights';
import { WebView } from './webView';

export const canShowForeignPages = WebView !== undefined;

/** This page may go anywhere without a restart. */
const isAnyAddress = () => true;

const PAUSE = `for (const video of document.querySelectorAll('video')) video.pause(); true`;

/** Shows a page of another site, such as a video player. */
export function ForeignPage(props: ForeignPageProps) {
  const { ref, url, title, onLoad, onError, onEnded, shouldLoad, style } = props;
  const view = useRef<ComponentRef<NonNullable<typeof WebView>>>(null);
  useImperativeHandle(ref, () => ({ pause: () => view.current?.injectJavaScript(PAUSE) }));
  const [touches] = useState(trackTouches);
  const restart = usePageRestart(isAnyAddress, () => onError(new Error('The system ended the page')));
  if (!WebView) return <MissingWebView onError={onError} />;
  return (
    <WebView
      ref={view}
      key={restart.key}
      {...restart.handlers}
      // With `onEnded`, the caller responds if the system ends the page.
      {...(onEnded && { onRenderProcessGone: onEnded, onContentProcessDidTerminate: onEnded })}
      {...DENY_DEVICES}
      // Video services refuse pages that don't say where they are embedded.
      source={{ uri: url, headers: { Referer: `${settings.webOrigin}/` } }}
      allowsInlineMediaPlayback
      mediaPlaybackRequiresUserAction={false}
      allowsFullscreenVideo
      onLoadEnd={onLoad}
      onError={({ nativeEvent }) => onError(new Error(nativeEvent.description))}
      {...(shouldLoad && {
        // Otherwise, some links would open in the system's browser without a call of `shouldLoad`.
        originWhitelist: ['*'],
        // A frame within the page may load anything. Android doesn't report frames.
        onShouldStartLoadWithRequest: (request) =>
          request.isTopFrame === false || shouldLoad(request.url, touches.isByUser),
        onTouchStart: touches.noteTouch,
        setSupportMultipleWindows: false,
      })}
      accessibilityLabel={title}
      style={style}
    />
  );
}
