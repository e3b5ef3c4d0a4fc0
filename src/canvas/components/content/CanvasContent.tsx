/*
 * Shows one canvas document as source, as a rendered preview, or as both. `CanvasContent` picks
 * the panes from the view mode. `Preview` then chooses between markdown, a hosted site,
 * highlighted code and a running page. Two texts travel side by side: the editor works on the
 * artifact's own code, while the preview gets `pageCode`, which may lag behind. Edits from either
 * pane leave through the same `onCodeChange`.
 */
import ExternalLink from 'lucide-react-native/icons/external-link';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { MarkdownRenderer } from '@/canvas/components/document/MarkdownRenderer';
import { runsScripts } from '@/canvas/data/pages/runsScripts';
import { framablePreviewUrl } from '@/canvas/data/pages/siteVisit';
import type { CanvasViewMode, PageUse } from '@/canvas/data/workspace/canvasReducer';
import type { CanvasTab } from '@/canvas/data/workspace/canvasTabs';
import { requestPermissions } from '@/canvas/stores/pageConsent';
import { PageGate, useSites } from '@/chat/messages/components/images/MediaGate';
import { SiteRow } from '@/chat/messages/components/images/SiteRow';
import { siteName } from '@/services/urls';
import { useDebounced } from '@/ui/hooks/useDebounced';
import { CanvasCodeEditor } from './CanvasCodeEditor';
import { CanvasPage, isPageType } from './CanvasPage';
import { CodeRenderer } from './CodeRenderer';
import { RowsAbovePage } from './RowsAbovePage';
import { ReadingPositionContext, readingPositionIn } from './readingPosition';
import { SiteRenderer } from './SiteRenderer';
import { useMediaFinder } from './useMediaFinder';
import { useResignedCanvasCode } from './useResignedCanvasCode';

/** A page restarts whenever its code changes, so this waits for a pause in the typing. */
const PAGE_PAUSE_MS = 600;

type PreviewProps = {
  artifact: CanvasTab;
  chatId: string | null;
  /**
   * A new number restarts the preview: it remounts a hosted site and is handed on to a page.
   */
  refreshKey: number;
  isEditing: boolean;
  onCodeChange: (code: string) => void;
  onPageUse: (pageUse: PageUse) => void;
};

type ContentProps = PreviewProps & {
  viewMode: CanvasViewMode;
  /** While the user is using the page, this may be older than the artifact's code. */
  pageCode: string;
};

/** Each document needs its own `key`. */
export function CanvasContent({ viewMode, pageCode, ...preview }: ContentProps) {
  const { artifact, isEditing, onCodeChange } = preview;
  const { code, language } = artifact;
  // The views write to this object, so that the next one continues at the same line.
  const [readingPosition] = useState(() => readingPositionIn(artifact));
  // Split view uses this editor whatever `isEditing` says. In code view, it appears only while
  // editing.
  const editor = (
    <CanvasCodeEditor
      code={code}
      language={language}
      isProse={artifact.type === 'markdown'}
      // In split view, the user may only want to look at the code.
      autoFocusOnDesktop={viewMode === 'code'}
      onCodeChange={onCodeChange}
    />
  );
  // Only the code is swapped. The preview still sees the artifact's current title, token and URL.
  const content = <Preview {...preview} artifact={{ ...artifact, code: pageCode }} />;
  const codeView = isEditing ? editor : <CodeRenderer code={code} language={language} />;

  return (
    <ReadingPositionContext value={readingPosition}>
      {viewMode === 'code' && codeView}
      {viewMode === 'split' && <View style={[styles.pane, styles.upper]}>{editor}</View>}
      {viewMode !== 'code' && (
        <View style={styles.pane}>
          {isPageType(artifact.type) ? <PageGate>{content}</PageGate> : content}
        </View>
      )}
    </ReadingPositionContext>
  );
}

/**
 * All hooks run before the first return, because the type or the site permission can change
 * between renders and React needs the same hooks each time.
 */
function Preview({ artifact, chatId, refreshKey, isEditing, onCodeChange, onPageUse }: PreviewProps) {
  const { type, code, language, token = null } = artifact;
  // Only HTML artifacts can have a hosted site. Null means that the artifact's own code is shown.
  const site = type === 'html' ? framablePreviewUrl(artifact.previewUrl) : null;
  const { mayOpen, allowSite } = useSites();
  // Until the user allows the site, its code runs as a page instead, below a row that calls
  // `allowSite`.
  const showsSite = site !== null && mayOpen(site);
  // With keystrokes at 0 and 300 ms, the page gets the new text at about 900 ms. Markdown and
  // highlighted code use `code` directly and don't wait.
  const debouncedCode = useDebounced(code, PAGE_PAUSE_MS);
  const isStatic = !runsScripts(type, debouncedCode);
  const findPicture = useMediaFinder(chatId, token);
  // The hook can't be skipped, so documents that don't run as a page pass an empty string. The
  // permission request carries the debounced code, the same text that the page is built from.
  const codeWithMedia = useResignedCanvasCode(
    isPageType(type) && !showsSite ? debouncedCode : '',
    chatId,
    token,
    isStatic,
    refreshKey,
    () => requestPermissions({ ...artifact, code: debouncedCode }, ['pictures']),
  );

  if (type === 'markdown')
    return (
      <MarkdownRenderer
        code={code}
        isEditing={isEditing}
        onCodeChange={onCodeChange}
        findPicture={findPicture}
      />
    );
  if (site && showsSite)
    return <SiteRenderer key={refreshKey} previewUrl={site} pageCount={artifact.sitePages?.length} />;
  // Markdown has returned above, so this leaves the `code` type. The check also narrows `type` for
  // `CanvasPage`.
  if (!isPageType(type)) return <CodeRenderer code={code} language={language} />;
  // `CanvasPage` compares `artifact.code` with the code it was last used with, so it must get the
  // debounced text. The live code would differ at every keystroke and could reload a page that the
  // user has filled in.
  return (
    <>
      {site && (
        <RowsAbovePage sites={site}>
          <SiteRow
            name={siteName(site) ?? site}
            endIcon={ExternalLink}
            role="button"
            onPress={() => allowSite(site)}
          />
        </RowsAbovePage>
      )}
      <CanvasPage
        type={type}
        artifact={{ ...artifact, code: debouncedCode }}
        codeWithMedia={codeWithMedia}
        isStatic={isStatic}
        refreshKey={refreshKey}
        onUse={onPageUse}
      />
    </>
  );
}

/**
 * Both panes grow from a basis of zero, so split view halves the height whatever they contain.
 */
const styles = StyleSheet.create({
  pane: { flex: 1, flexBasis: 0, overflow: 'hidden' },
  upper: { borderBottomWidth: StyleSheet.hairlineWidth, borderColor: 'rgba(148, 163, 184, 0.3)' },
});
