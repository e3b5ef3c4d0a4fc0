/*
 * Shows the app's own HTML in a phone's web view and controls what gets out of it. Messages from
 * the page pass a flood guard and then either become a file to share or go to `onMessage`. Links
 * and files also need a touch by the user. In the other direction, `connect` hands the caller a
 * function that runs code in the page. A restart changes the web view's `key`, which mounts a new
 * one and loses the state of the page's scripts.
 */
import { useEffect, useRef, useState } from 'react';
import type { WebView as WebViewHandle, WebViewProps } from 'react-native-webview';
import { deleteDownload, shareFile } from '../files/downloads';
import { writeCacheFile } from '../files/localFiles';
import { randomUuid } from '../system/randomUuid';
import { createFloodGuard } from './floodGuard';
import { MissingWebView } from './MissingWebView';
import { PHONE_FILE_SCRIPT, readSavedFile, type SavedFile } from './pageFiles';
import { usePageRestart, withoutFragment } from './pageRestart';
import { DENY_DEVICES, trackTouches } from './pageRights';
import type { SandboxedPageProps } from './SandboxedPage.types';
import { WebView } from './webView';

/**
 * These are spread after `DENY_DEVICES`, so a setting of the same name here would override the
 * denial.
 */
const SETTINGS_OF_KIND = {
  widget: { scrollEnabled: false, bounces: false, showsVerticalScrollIndicator: false },
  document: {
    domStorageEnabled: false,
    allowsInlineMediaPlayback: true,
    mediaPlaybackRequiresUserAction: false,
  },
  editor: {
    domStorageEnabled: false,
    setBuiltInZoomControls: false,
    keyboardDisplayRequiresUserAction: false,
    hideKeyboardAccessoryView: true,
    allowsLinkPreview: false,
    automaticallyAdjustContentInsets: false,
  },
} satisfies Record<string, WebViewProps>;

/**
 * The random folder keeps two files of the same name apart.
 */
async function offerFile({ name, content }: SavedFile) {
  // Without a type, the system recognises the file by its name.
  const file = await writeCacheFile({ name, mimeType: '', folder: `page-${randomUuid()}` }, content);
  // The copy is deleted even if sharing fails, and the error still reaches the caller.
  await shareFile(file).finally(() => deleteDownload(file));
}

/** Shows a page whose scripts can't access the app. */
export function SandboxedPage({
  connect,
  html,
  baseUrl = 'about:blank',
  kind = 'widget',
  onMessage,
  onLoad,
  onLink,
  onFailure,
  isScrollable,
  title,
  style,
}: SandboxedPageProps) {
  const webView = useRef<WebViewHandle>(null);
  useEffect(() => {
    connect?.((name, ...values) => {
      // Quoted as JSON, any name gives a valid script: `show` with the value 2 becomes
      // `window["show"] && window["show"](...[2]); true;`. The final `true` is there because the
      // web view expects a script to end with a simple value.
      const callee = `window[${JSON.stringify(name)}]`;
      webView.current?.injectJavaScript(`${callee} && ${callee}(...${JSON.stringify(values)}); true;`);
    });
    return () => connect?.(null);
  }, [connect]);

  // The guard and the touches belong to this component, not to the web view, so they outlast a
  // restart.
  const [exceedsLimit] = useState(createFloodGuard);
  const [touches] = useState(trackTouches);
  const follow = async (url: string) => {
    // The address is checked first, so a `mailto:` link ends here without using up the touch.
    if (/^https?:\/\//i.test(url) && (await touches.isByUser())) onLink?.(url);
  };
  const save = async (file: SavedFile) => {
    if (await touches.isByUser()) await offerFile(file);
  };
  const receive = (message: string) => {
    const file = readSavedFile(message);
    if (file) void save(file);
    else onMessage?.(message);
  };
  const fail = ({ nativeEvent }: { nativeEvent: unknown }) => onFailure?.(nativeEvent);

  // Restarts the page if the system has ended it or it has gone to another address.
  const isPageItself = (url: string) => withoutFragment(url) === baseUrl;
  const { key, handlers, restart } = usePageRestart(isPageItself, fail);

  // This return has to follow all hooks, which React needs in the same order at each render.
  if (!WebView) return <MissingWebView onError={onFailure} />;
  return (
    <WebView
      key={key}
      {...handlers}
      {...DENY_DEVICES}
      {...SETTINGS_OF_KIND[kind]}
      ref={webView}
      source={{ html: kind === 'document' ? PHONE_FILE_SCRIPT + html : html, baseUrl }}
      // Without this, some links would open in the system's browser.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={({ url, isTopFrame, navigationType }) => {
        // An iPhone would load the address, which is empty, and not `source`.
        if (navigationType === 'reload' && isTopFrame) {
          restart();
          return false;
        }
        const address = withoutFragment(url);
        // A frame within the page may load anything. Android sends no `isTopFrame`.
        const stays = isTopFrame === false || !address || address === baseUrl || address.startsWith('about:');
        if (!stays) follow(url);
        return stays;
      }}
      onOpenWindow={({ nativeEvent }) => follow(nativeEvent.targetUrl)}
      onTouchStart={touches.noteTouch}
      onMessage={({ nativeEvent }) => {
        // `fail` expects an event, so the text is wrapped like one. The message itself is dropped.
        if (exceedsLimit()) fail({ nativeEvent: 'The page floods the app with messages' });
        else receive(nativeEvent.data);
      }}
      onLoad={() => onLoad?.()}
      onError={fail}
      nestedScrollEnabled={isScrollable}
      accessibilityLabel={title}
      style={[{ backgroundColor: 'transparent' }, style]}
    />
  );
}
