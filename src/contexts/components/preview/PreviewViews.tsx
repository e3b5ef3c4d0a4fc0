/** The views that show a context's document, one for each kind of file. */

import ExternalLink from 'lucide-react-native/icons/external-link';
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { messageToPlainText } from '@/chat/messages/data/plainText';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { getDocumentPreviewMobileCopy } from '@/contexts/documentPreview.copy';
import { useTextDirection } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { StableMarkdown } from '@/markdown/components/StableMarkdown';
import { preprocessMath } from '@/markdown/data/math/math';
import { deleteDownload, downloadFile } from '@/services/device/files/downloads';
import { RemoteImage } from '@/services/device/media/RemoteImage';
import { PdfView, showsAllPages } from '@/services/device/pages/PdfView';
import type { PdfViewProps } from '@/services/device/pages/PdfView.types';
import { StaticPage } from '@/services/device/pages/StaticPage';
import { randomUuid } from '@/services/device/system/randomUuid';
import { mediaDownloadSource } from '@/services/links/links';
import { useProtectedMedia } from '@/services/links/useProtectedMedia';
import { useTheme } from '@/theme/ThemeProvider';
import { ActivityIndicator } from '@/ui/controls/ActivityIndicator';
import { Button } from '@/ui/controls/Button';
import { EmptyState } from '@/ui/controls/EmptyState';
import { SegmentedControl } from '@/ui/controls/SegmentedControl';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { documentPage } from './documentPage';
import { previewLook } from './previewLook';
import type { LinkOpener } from './useLinkOpener';

/**
 * Fills the space both while the document itself is loading and while a PDF is being downloaded,
 * with a different label for the two waits.
 */
export function PreviewLoading({ label }: { label: string }) {
  const { colors } = useTheme();
  return (
    <EmptyState
      icon={<ActivityIndicator color={colors.primary} size="large" />}
      title={label}
      titleProps={{ size: 14, weight: 'regular', color: 'mutedForeground' }}
    />
  );
}

/**
 * Shows text as it is, or Markdown with a switch between the formatted and the raw version. The
 * raw version is one selectable text, with its Markdown signs visible.
 */
export function TextPreview({
  text,
  isMarkdown,
  links,
}: {
  text: string;
  isMarkdown: boolean;
  links: LinkOpener;
}) {
  const copy = useCopy(getDocumentPreviewMobileCopy);
  // The initial mode is read once, on mount. Plain text gets no switch, so it stays in 'text' and
  // never reaches the Markdown renderer.
  const [mode, setMode] = useState(isMarkdown ? 'formatted' : 'text');
  return (
    <>
      {isMarkdown ? (
        <SegmentedControl
          label={`${copy.formatted} / ${copy.text}`}
          options={[
            { value: 'formatted', label: copy.formatted },
            { value: 'text', label: copy.text },
          ]}
          value={mode}
          onChange={setMode}
          style={styles.modes}
        />
      ) : null}
      <ScrollView tabIndex={0} style={styles.fill} contentContainerStyle={styles.text}>
        {mode === 'formatted' ? (
          <FormattedText text={text} links={links} />
        ) : (
          <Text selectable lineHeight={24} align="start">
            {text}
          </Text>
        )}
      </ScrollView>
    </>
  );
}

/**
 * Matches the beginning of a marker, such as "[CITATIONS:" or "[CANVAS_OPEN". Saved replies have them. In other
 * documents, `messageToPlainText` would only do harm: it replaces the names of pictures with their addresses.
 */
const MARKER = /\[[A-Z]+[:_]/;

/**
 * Prepares the text in a fixed order: saved markers are turned into plain text first, then the
 * math is taken out, and what is left is rendered as Markdown.
 */
function FormattedText({ text, links }: { text: string; links: LinkOpener }) {
  const look = previewLook(useTheme());
  const shown = MARKER.test(text) ? messageToPlainText(text) : text;
  // Math is returned apart from the text. The expressions are indexed by id below, so that the
  // renderer can look them up while it goes through `processedContent`.
  const { processedContent, expressions } = preprocessMath(shown, false);
  return (
    <StableMarkdown
      look={look}
      expressions={new Map(expressions.map((one) => [one.id, one]))}
      onLink={links.open}
    >
      {processedContent}
    </StableMarkdown>
  );
}

/**
 * Wraps the document's HTML in a page that follows the theme, the text direction and the text
 * size, and shows that page. Pressed links go to the shared opener.
 */
export function HtmlPreview({ html, name, links }: { html: string; name: string; links: LinkOpener }) {
  const { text } = useCopy(getContextDetailCopy);
  const { colors, colorMode, fontScale, systemFontScale } = useTheme();
  const direction = useTextDirection();
  const [hasFailed, setFailed] = useState(false);

  // Retrying only clears the flag. That mounts a new StaticPage, which loads the page again.
  if (hasFailed)
    return <ErrorState variant="screen" title={text('preview.failed')} onRetry={() => setFailed(false)} />;
  // The app's own text scale and the system's are multiplied: 1.25 and 2 give 2.5, which
  // `documentPage` turns into body text of 40px.
  const page = documentPage(html, { colors, colorMode, direction, textScale: fontScale * systemFontScale });
  return <StaticPage html={page} title={name} onLink={links.open} onFailure={() => setFailed(true)} />;
}

/**
 * Shows an image through the media access of the current account, which supplies both the source
 * and the cache policy for the address.
 */
export function ImagePreview({ url, name }: { url: string; name: string }) {
  const { text } = useCopy(getContextDetailCopy);
  const { sourceFor, cachePolicyFor, accountKey } = useProtectedMedia();
  const [hasFailed, setFailed] = useState(false);
  const source = sourceFor(url);

  // Without a source there is nothing to request, so this case comes before the failed one and has
  // no retry.
  if (!source) return <ErrorState variant="screen" title={text('preview.unavailable')} />;
  if (hasFailed)
    return <ErrorState variant="screen" title={text('preview.failed')} onRetry={() => setFailed(false)} />;
  // The recycling key includes the account, so the same address under another account counts as a
  // different image.
  return (
    <RemoteImage
      source={source}
      alt={name}
      fit="contain"
      cachePolicy={cachePolicyFor(url)}
      recyclingKey={`${accountKey}:${url}`}
      onError={() => setFailed(true)}
      style={styles.fill}
    />
  );
}

/**
 * Switches between the downloaded PDF and an error. Retrying mounts DownloadedPdf again, which
 * starts a new download.
 */
export function PdfPreview({ url, name, links }: { url: string; name: string; links: LinkOpener }) {
  const { text } = useCopy(getContextDetailCopy);
  const { lockedPdf } = useCopy(getDocumentPreviewMobileCopy);
  // 'locked' is kept apart from 'broken' because it has its own title and no retry: downloading
  // the same file again wouldn't unlock it.
  const [failure, setFailure] = useState<'none' | 'broken' | 'locked'>('none');
  const hasFailed = failure !== 'none';

  // The browser button appears after a failure of either kind, and permanently where the viewer
  // can't show all pages. It passes the document's own address to the opener, and not that of the
  // downloaded file.
  return (
    <>
      {hasFailed ? (
        <ErrorState
          variant="screen"
          title={failure === 'locked' ? lockedPdf : text('preview.failedPdf')}
          onRetry={failure === 'locked' ? undefined : () => setFailure('none')}
        />
      ) : (
        <DownloadedPdf
          url={url}
          name={name}
          onLink={links.open}
          onFailure={(isLocked) => setFailure(isLocked ? 'locked' : 'broken')}
        />
      )}
      {hasFailed || !showsAllPages ? (
        <Button
          // Without `showsAllPages`, the browser shows only the first page here, but all of them in a tab of its own.
          variant="secondary"
          icon={ExternalLink}
          label={text('preview.openBrowser')}
          busy={links.pending}
          onPress={() => links.open(url)}
          style={styles.modes}
        />
      ) : null}
    </>
  );
}

/**
 * `onFailure` may be told that the file is locked. A failed download calls it without an argument,
 * which PdfPreview treats as 'broken'.
 */
type PdfProps = {
  url: string;
  name: string;
  onLink: (url: string) => void;
  onFailure: PdfViewProps['onFailure'];
};

/** The downloaded file is deleted when this unmounts. */
function DownloadedPdf({ url, name, onLink, onFailure }: PdfProps) {
  const { text } = useCopy(getContextDetailCopy);
  const [uri, setUri] = useState<string>();
  // PdfPreview passes a new `onFailure` on each render. As an effect event, the latest one can be
  // called without being a dependency, which would restart the download on each render.
  const fail = useEffectEvent(onFailure);

  useEffect(() => {
    const attempt = new AbortController();
    const { signal } = attempt;
    // The random name keeps two attempts from writing to the same file, so the cleanup of one
    // can't delete the file of another. The signal reaches only the download, and not the step
    // before it that finds the source.
    const download = mediaDownloadSource(url).then((source) =>
      downloadFile(source, `doc-preview-${randomUuid()}.pdf`, { signal }),
    );
    // After the cleanup, a late result is ignored: it neither sets the state nor reports the abort
    // itself as a failure.
    download.then(
      (file) => signal.aborted || setUri(file.uri),
      () => signal.aborted || fail(),
    );
    return () => {
      attempt.abort();
      // Waits for the download to settle, so the file is deleted whether it was finished long ago
      // or completes despite the abort. A failed download has left no file to pass on, and the
      // empty handler keeps its rejection from going unhandled.
      download.then(deleteDownload, () => {});
    };
  }, [url]);

  return uri ? (
    <PdfView uri={uri} title={name} onLink={onLink} onFailure={onFailure} />
  ) : (
    <PreviewLoading label={text('preview.loadingPdf')} />
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  modes: { marginHorizontal: 20, marginBottom: 4 },
  text: { paddingHorizontal: 20, paddingVertical: 12 },
});
