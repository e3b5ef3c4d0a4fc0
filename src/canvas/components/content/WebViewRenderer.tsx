import ExternalLink from 'lucide-react-native/icons/external-link';
import { use, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import { KNOWN_SITES } from '@/canvas/data/pages/knownSites';
import { STORED_FILES, wrapHtmlWithCsp } from '@/canvas/data/pages/pagePolicy';
import { USE_PRELUDE } from '@/canvas/data/pages/preludes';
import { PAGE_USES, type PageUse } from '@/canvas/data/workspace/canvasReducer';
import { askBeforeLeaving } from '@/canvas/stores/askBeforeLeaving';
import { BlockedMediaRow, usePictureSources, useSites } from '@/chat/messages/components/images/MediaGate';
import { SiteRow } from '@/chat/messages/components/images/SiteRow';
import { foreignSiteOf, isHostName } from '@/chat/messages/data/imageAttribution';
import { useCopy } from '@/i18n/useCopy';
import { SandboxedPage } from '@/services/device/pages/SandboxedPage';
import type { SandboxedPageProps } from '@/services/device/pages/SandboxedPage.types';
import { openOutside } from '@/services/links/links';
import { MayLoadMedia } from '@/services/links/useProtectedMedia';
import { asOneOf, asRecord, asText, parseJson } from '@/services/parse';
import { parseUrl, siteName } from '@/services/urls';
import { PageBlocked, PageFailure, PageLoading } from './PageStates';
import { RowsAbovePage } from './RowsAbovePage';
import { PULSE_SCRIPT, usePageStart } from './usePageStart';

type Props = Pick<SandboxedPageProps, 'html' | 'title' | 'connect'> & {
  /** Whether to block the page's scripts, because it works without them. The app's own, as in `ownHead`, still run. */
  isStatic?: boolean;
  ownHead?: string;
  /** The code that the page was made from. If that has frozen the app before, the page is blocked at first. */
  source: string;
  refreshKey?: number;
  /** Called with the JSON messages that the page posts. `mayLoad` names the address's site above the page if it may not. */
  onMessage?: (message: unknown, mayLoad: (url: string) => boolean) => void;
  /** Reports how the user is using the page. A new page begins with "none". */
  onUse?: (pageUse: PageUse) => void;
  loadingLabel?: string;
};

/**
 * Reports when the page has shown something. Its pictures may load much longer, which delays the page's `load` event. A
 * program may first have to load its compiler.
 */
const FIRST_CONTENT_SCRIPT = `<script>addEventListener('DOMContentLoaded', () => new PerformanceObserver((paints) => {
  if (paints.getEntriesByName('first-contentful-paint').length > 0)
    window.ReactNativeWebView.postMessage('{"source":"canvas-shown"}');
}).observe({ type: 'paint', buffered: true }));</script>`;

/**
 * Reports each site whose media are blocked, and when the page enters or leaves fullscreen, or takes or gives back the
 * mouse. Removes WebRTC, which ignores the page's policy. A script can still get it from a frame that it creates.
 */
const BLOCKED_SCRIPT = `<script>{
const sites = new Set();
addEventListener('securitypolicyviolation', ({ effectiveDirective, blockedURI }) => {
  const [site] = /^https?:..[^/]+/.exec(blockedURI) ?? [];
  if (!site || sites.has(site) || !/^(?:img|media)-src/.test(effectiveDirective)) return;
  sites.add(site);
  const isPicture = effectiveDirective.startsWith('img');
  window.ReactNativeWebView.postMessage(JSON.stringify({ source: 'canvas-blocked', site, isPicture }));
});
for (const change of ['fullscreenchange', 'pointerlockchange'])
  addEventListener(change, () => window.ReactNativeWebView.postMessage('{"source":"canvas-return"}'));
for (const name of ['RTCPeerConnection', 'webkitRTCPeerConnection']) delete window[name];
}</script>`;

/** More names might not fit on the screen. The page reports the others again once these are allowed. */
const MAX_SITES = 6;

/** Matches an address in quotes, or up to the next space, quote or tag. */
const ADDRESS = /(?<=(["'`]))https?:.*?(?=\1)|https?:[^\s"'`<>]+/gi;

/** Whether the page's code contains the whole address. Phones add a slash to "https://a.example", and encode "é". */
const isLinkIn = (code: string, url: string) =>
  code
    .replaceAll('&amp;', '&')
    .match(ADDRESS)
    ?.some((address) => parseUrl(address)?.href === parseUrl(url)?.href);

/** Runs a page that a model wrote, without access to the app. Has to be inside a `PageGate`. */
export function WebViewRenderer({
  html,
  isStatic,
  ownHead = '',
  source,
  refreshKey = 0,
  onMessage,
  onUse,
  loadingLabel,
  ...page
}: Props) {
  const { loading } = useCopy(getCanvasSurfaceCopy);
  const [isLoading, setLoading] = useState(true);
  /** The page that failed to load. Another page, or a refresh, is a new attempt. */
  const [failed, setFailed] = useState<{ text: string; refreshKey: number }>();
  const mayLoad = use(MayLoadMedia);
  const { mayOpen, allowSite } = useSites();
  const sources = usePictureSources();
  const [blockedUrls, setBlockedUrls] = useState<string[]>([]);
  /** Those of the blocked URLs that are pictures. */
  const [pictures, setPictures] = useState<string[]>([]);
  const [link, setLink] = useState<string>();
  const [pageUse, setPageUse] = useState<PageUse>('none');
  /** Counts the changes of fullscreen. After each, the rows ignore presses again, as the next may be meant for the page. */
  const [returns, setReturns] = useState(0);
  const [shown, setShown] = useState({ source, refreshKey, sources });
  const isEdited = shown.source !== source;
  if (isEdited || shown.refreshKey !== refreshKey || shown.sources !== sources) {
    setShown({ source, refreshKey, sources });
    // The row stays while the user is editing the code.
    setBlockedUrls((urls) => urls.filter((url) => isEdited && !mayLoad(url) && source.includes(url)));
    setLink(undefined);
  }
  const ownScripts = FIRST_CONTENT_SCRIPT + PULSE_SCRIPT + USE_PRELUDE + BLOCKED_SCRIPT;
  const text = wrapHtmlWithCsp(html, ownScripts + ownHead, isStatic, sources);
  const hasFailed = failed?.text === text && failed.refreshKey === refreshKey;
  const start = usePageStart(source, refreshKey);

  const receive = (json: string) => {
    const message = parseJson(json);
    const { source: sender, pageUse: use, site, isPicture } = asRecord(message);
    if (sender === 'canvas-shown') setLoading(false);
    else if (sender === 'canvas-pulse') start.notePulse();
    else if (sender === 'canvas-use') noteUse(asOneOf(PAGE_USES, use) ?? 'none');
    else if (sender === 'canvas-return') setReturns((count) => count + 1);
    else if (sender === 'canvas-blocked') noteBlocked(asText(site) ?? '', isPicture !== false);
    else if (message !== undefined) onMessage?.(message, mayLoadOrName);
  };
  const noteUse = (use: PageUse) => {
    setPageUse(use);
    onUse?.(use);
  };
  const mayLoadOrName = (url: string) => {
    const { host = '', origin = '', href = '' } = parseUrl(url) ?? {};
    const isAllowed = foreignSiteOf(url)
      ? mayLoad(url) || KNOWN_SITES.includes(host)
      : STORED_FILES.some((place) => href.startsWith(place));
    if (!isAllowed) noteBlocked(origin);
    return isAllowed;
  };
  const noteBlocked = (url: string, isPicture = true) => {
    if (!isHostName(siteName(url) ?? '')) return;
    if (isPicture) setPictures((urls) => [...new Set([...urls, url])]);
    if (!mayLoad(url)) setBlockedUrls((urls) => [...new Set([...urls, url])].slice(0, MAX_SITES));
  };
  const follow = (url: string) => {
    // An address that isn't in the page's code may contain what the user has typed into a fake form.
    if (mayOpen(url) || isLinkIn(source, url)) void openOutside(url);
    else setLink(url);
  };
  const openLink = (url: string) => {
    void openOutside(url);
    allowSite(url);
    setLink(undefined);
  };
  const fail = (details: unknown) => {
    console.error('[canvas] preview WebView failed', details);
    setFailed({ text, refreshKey });
  };
  const retry = () => {
    setFailed(undefined);
    setLoading(true);
  };

  if (start.isBlocked) return <PageBlocked onRun={start.runAgain} />;
  return (
    <View style={styles.fill}>
      <RowsAbovePage sites={[...blockedUrls, link, returns].join()}>
        <BlockedMediaRow
          urls={blockedUrls}
          pictures={pictures}
          confirm={(load) => askBeforeLeaving(pageUse, load)}
        />
        {link && (
          <SiteRow
            name={siteName(link) ?? link}
            endIcon={ExternalLink}
            role="link"
            onPress={() => openLink(link)}
          />
        )}
      </RowsAbovePage>
      {hasFailed && <PageFailure onRetry={retry} />}
      {!hasFailed && start.mayRun && (
        <SandboxedPage
          {...page}
          key={`webview-${refreshKey}-${text.length}`}
          kind="document"
          html={text}
          onMessage={receive}
          onLink={follow}
          onLoad={() => setLoading(false)}
          onFailure={fail}
          style={styles.fill}
        />
      )}
      {isLoading && !hasFailed && <PageLoading label={loadingLabel ?? loading.reactPreview} />}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
