import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import { wrapHtmlWithCsp } from '@/canvas/data/pages/pagePolicy';
import { USE_PRELUDE } from '@/canvas/data/pages/preludes';
import { PAGE_USES, type PageUse } from '@/canvas/data/workspace/canvasReducer';
import { useCopy } from '@/i18n/useCopy';
import { SandboxedPage } from '@/services/device/pages/SandboxedPage';
import type { SandboxedPageProps } from '@/services/device/pages/SandboxedPage.types';
import { openOutside } from '@/services/links/links';
import { asOneOf, asRecord, parseJson } from '@/services/parse';
import { PageBlocked, PageFailure, PageLoading } from './PageStates';
import { PULSE_SCRIPT, usePageStart } from './usePageStart';

type Props = Pick<SandboxedPageProps, 'html' | 'title' | 'connect'> & {
  /** Whether to block the page's scripts, because it works without them. The app's own, as in `ownHead`, still run. */
  isStatic?: boolean;
  ownHead?: string;
  /** The code that the page was made from. If that has frozen the app before, the page is blocked at first. */
  source: string;
  refreshKey?: number;
  /** Called with the JSON messages that the page posts. */
  onMessage?: (message: unknown) => void;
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

/** Runs a page that a model wrote, without access to the app. */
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
  const text = wrapHtmlWithCsp(html, FIRST_CONTENT_SCRIPT + PULSE_SCRIPT + USE_PRELUDE + ownHead, isStatic);
  const hasFailed = failed?.text === text && failed.refreshKey === refreshKey;
  const start = usePageStart(source, refreshKey);

  const receive = (json: string) => {
    const message = parseJson(json);
    const { source: sender, pageUse } = asRecord(message);
    if (sender === 'canvas-shown') setLoading(false);
    else if (sender === 'canvas-pulse') start.notePulse();
    else if (sender === 'canvas-use') onUse?.(asOneOf(PAGE_USES, pageUse) ?? 'none');
    else if (message !== undefined) onMessage?.(message);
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
      {hasFailed && <PageFailure onRetry={retry} />}
      {!hasFailed && start.mayRun && (
        <SandboxedPage
          {...page}
          key={`webview-${refreshKey}-${text.length}`}
          kind="document"
          html={text}
          onMessage={receive}
          onLink={openOutside}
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
