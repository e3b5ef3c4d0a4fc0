import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import { wrapHtmlWithCsp } from '@/canvas/data/pages/pagePolicy';
import { useCopy } from '@/i18n/useCopy';
import { SandboxedPage } from '@/services/device/pages/SandboxedPage';
import type { SandboxedPageProps } from '@/services/device/pages/SandboxedPage.types';
import { openOutside } from '@/services/links/links';
import { parseJson } from '@/services/parse';
import { PageFailure, PageLoading } from './PageStates';

type Props = Pick<SandboxedPageProps, 'html' | 'title' | 'connect'> & {
  /** A new one loads the page anew. */
  refreshKey?: number;
  /** Whatever JSON the page posts. */
  onMessage?: (message: unknown) => void;
  loadingLabel?: string;
};

/** Runs a page that a model wrote: under the content policy, and with nothing of the app in its reach. */
export function WebViewRenderer({ html, title, connect, refreshKey = 0, onMessage, loadingLabel }: Props) {
  const { loading } = useCopy(getCanvasSurfaceCopy);
  const [status, setStatus] = useState<'loading' | 'shown' | 'failed'>('loading');
  const page = wrapHtmlWithCsp(html);

  const receive = (text: string) => {
    const message = parseJson(text);
    if (message !== undefined) onMessage?.(message);
  };
  const fail = (details: unknown) => {
    console.error('[canvas] preview WebView failed', details);
    setStatus('failed');
  };

  return (
    <View style={styles.fill}>
      {status === 'failed' ? (
        <PageFailure onRetry={() => setStatus('loading')} />
      ) : (
        <SandboxedPage
          key={`webview-${refreshKey}-${page.length}`}
          kind="document"
          title={title}
          html={page}
          connect={connect}
          onMessage={receive}
          onLink={openOutside}
          onLoad={() => setStatus((current) => (current === 'loading' ? 'shown' : current))}
          onFailure={fail}
          style={styles.fill}
        />
      )}
      {status === 'loading' && <PageLoading label={loadingLabel ?? loading.reactPreview} />}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
