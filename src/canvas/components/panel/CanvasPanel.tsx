/*
 * Lays out the open canvas: header, tabs, notices, then either the document or a project's files,
 * plus the sheets for closed tabs, versions and sharing. Document state lives in the controller's
 * store, which this component reads and changes through `canvas`; local state holds just which
 * sheet is open, what is being shared, when the files were opened and a reload counter. Actions
 * that would replace the page, such as a manual reload, the project toggle or accepting a
 * suggestion, run inside `canvas.leavePage`. Closing the panel is guarded separately while the
 * page use is 'written'.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CanvasContent } from '@/canvas/components/content/CanvasContent';
import { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import { acceptReviewSuggestion } from '@/canvas/data/panel/review';
import { type CanvasTab, isRestorable } from '@/canvas/data/workspace/canvasTabs';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { forgetRefusals } from '@/canvas/stores/pageConsent';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import type { LibraryProjectId } from '@/services/ids';
import { ShareArtifactSheet } from '@/sharing/components/ShareArtifactSheet';
import { KeyboardAwareView } from '@/ui/KeyboardAwareView';
import { useUnsavedSheetGuard } from '@/ui/sheet/useUnsavedSheetGuard';
import { CanvasHeader } from './CanvasHeader';
import { CanvasHistorySheet } from './CanvasHistorySheet';
import { CanvasProjectView } from './CanvasProjectView';
import { CanvasReviewBanner } from './CanvasReviewBanner';
import { CanvasSnapshotSheet } from './CanvasSnapshotSheet';
import { CanvasTabBar } from './CanvasTabBar';
import { CanvasToolbar } from './CanvasToolbar';
import { RewriteNotice } from './RewriteNotice';

type Props = {
  canvas: CanvasController;
  /**
   * The active tab. Its id picks the review suggestion, receives code changes and marks the active
   * tab in the tab bar.
   */
  artifact: CanvasTab;
  /** An opened project without an entry file that can be shown, so its files are listed. */
  browsedProjectId: LibraryProjectId | null;
  /**
   * Must lead to `browsedProjectId` becoming null. While that id is set, the files stay on screen
   * whatever `filesOpenedIn` holds.
   */
  onLeaveProject: () => void;
};

export function CanvasPanel({ canvas, artifact, browsedProjectId, onLeaveProject }: Props) {
  // Without a selector, this follows the whole canvas state. `pageCode`, when set, is what the
  // page shows in place of the artifact's own code, and a new `viewKey` remounts `CanvasContent`,
  // which drops its local state.
  const { chatId, workspace, viewMode, editing, pageUse, pageCode, viewKey, newTabIds, reviewSuggestions } =
    useStore(canvas.state);
  const { id: tabId, title, type } = artifact;
  /** The `viewKey` when the user opened the project's files. It changes with the document, which closes the files. */
  const [filesOpenedIn, setFilesOpenedIn] = useState<number>();
  // Counts reloads. Unlike `viewKey`, it is an ordinary prop of `CanvasContent`, so raising it
  // doesn't remount that component.
  const [refreshKey, setRefreshKey] = useState(0);
  // One value for the three sheets, so opening one closes another. Null means that none is open.
  const [sheet, setSheet] = useState<'closedTabs' | 'versions' | 'publishing' | null>(null);
  // The share sheet keeps this artifact, even if a reply opens another tab meanwhile.
  const [artifactToShare, setArtifactToShare] = useState(artifact);

  const isEditing = editing !== null;
  // Opening the files stores the current `viewKey`, for example 4. When the document changes and
  // the key becomes 5, the comparison fails and the files disappear without an effect to reset
  // them. A browsed project shows its files regardless of the key.
  const projectVisible = filesOpenedIn === viewKey || browsedProjectId !== null;
  // The header's count and the history sheet both use this filtered list, so the number matches
  // the rows.
  const closedTabs = workspace.closedTabs.filter(isRestorable);
  // Undefined when this tab has no suggestion. A suggestion takes precedence over the rewrite
  // notice, so the two banners don't appear together.
  const suggestion = reviewSuggestions[tabId];
  const refresh = () => {
    // The reloaded page starts without input. Left at 'written', the state would keep the unsaved
    // guard below active for input that the reload has discarded.
    canvas.notePageUse('none');
    setRefreshKey((key) => key + 1);
  };
  // Reloads the page, and lets it ask again for what the user has refused.
  const refreshByHand = () =>
    canvas.leavePage(() => {
      // Has to come before the reload, so that the new page already finds the refusals forgotten
      // when it asks.
      forgetRefusals(artifact);
      refresh();
    });
  const showVersions = () => setSheet('versions');
  const closeSheet = () => setSheet(null);

  // `isEditing` is the value from this render, so after the toggle it still tells whether editing
  // was on before. That is why a true value below means "Done" was pressed, and starting to edit
  // reloads nothing.
  const toggleEditing = () => {
    canvas.toggleEditing();
    // After "Done", the page reloads with the edited code, unless the user has filled in a field there.
    const hasInput = pageUse === 'filledIn' || pageUse === 'written';
    if (isEditing && !hasInput) refresh();
  };
  const share = () => {
    // Taken anew at each opening, since the state's initial value is the artifact of the first
    // render. The sheet then looks up this id among the open tabs to get the latest content, and
    // falls back to this copy if the tab has been closed.
    setArtifactToShare(artifact);
    setSheet('publishing');
  };
  const toggleProject = () =>
    canvas.leavePage(() => {
      // Runs in both directions. When hiding, it ends a browsed project, which clearing
      // `filesOpenedIn` alone would leave visible; when showing, it lets the files come from the
      // artifact's own source project.
      onLeaveProject();
      setFilesOpenedIn(projectVisible ? undefined : viewKey);
    });
  const { writtenIsGone } = useCopy(getCanvasSurfaceCopy);
  // Active just for 'written', whereas `toggleEditing` also spares a page that is merely
  // 'filledIn'.
  useUnsavedSheetGuard(pageUse === 'written', title, {
    message: writtenIsGone,
    dismiss: canvas.close,
    discard() {
      // Clears the state that activates this guard before closing, as the user has agreed to lose
      // the input.
      canvas.notePageUse('none');
      canvas.close();
    },
  });

  return (
    <>
      <CanvasHeader
        canvas={canvas}
        title={title}
        type={type}
        closedTabCount={closedTabs.length}
        projectVisible={projectVisible}
        onToggleProject={toggleProject}
        onOpenClosedTabs={() => setSheet('closedTabs')}
        onOpenVersionHistory={showVersions}
      />
      {!projectVisible && (
        <CanvasTabBar
          tabs={workspace.tabs}
          activeTabId={tabId}
          newTabIds={newTabIds}
          onSwitchTab={canvas.switchTab}
          onCloseTab={canvas.closeTab}
        />
      )}
      {!suggestion && artifact.isRewritten && (
        <RewriteNotice canvas={canvas} artifact={artifact} onShowVersions={showVersions} />
      )}
      {suggestion && (
        <CanvasReviewBanner
          suggestion={suggestion}
          currentCode={artifact.code}
          onAccept={() => canvas.leavePage(() => acceptReviewSuggestion(canvas, tabId))}
          onReject={() => canvas.rejectReviewSuggestion(tabId)}
        />
      )}
      <View style={styles.fill}>
        <KeyboardAwareView
          // The window of a maximized canvas already leaves out the safe area at the bottom.
          bottomInsetApplied={workspace.isMaximized}
        >
          {projectVisible ? (
            <CanvasProjectView
              key={`${chatId} ${browsedProjectId}`}
              chatId={chatId}
              sourceProjectId={browsedProjectId ?? artifact.sourceProjectId}
            />
          ) : (
            <>
              <CanvasContent
                key={viewKey}
                artifact={artifact}
                pageCode={pageCode ?? artifact.code}
                chatId={chatId}
                viewMode={viewMode}
                refreshKey={refreshKey}
                isEditing={isEditing}
                onCodeChange={(code) => canvas.updateCode(tabId, code)}
                onPageUse={canvas.notePageUse}
              />
              <CanvasToolbar
                artifact={artifact}
                viewMode={viewMode}
                isEditing={isEditing}
                isMaximized={workspace.isMaximized}
                onRefresh={refreshByHand}
                onShare={share}
                onEdit={toggleEditing}
              />
            </>
          )}
        </KeyboardAwareView>
      </View>
      <CanvasHistorySheet
        visible={sheet === 'closedTabs'}
        closedTabs={closedTabs}
        onRestore={(id) => {
          // Leaves the browsed project first. Otherwise `projectVisible` would stay true and the
          // restored tab would be hidden behind the file list.
          onLeaveProject();
          canvas.restoreClosedTab(id);
        }}
        onClose={closeSheet}
      />
      {chatId !== null && (
        <CanvasSnapshotSheet
          visible={sheet === 'versions'}
          canvas={canvas}
          chatId={chatId}
          activeTabId={tabId}
          activeTabType={type}
          onClose={closeSheet}
        />
      )}
      <ShareArtifactSheet
        canvas={canvas}
        artifact={workspace.tabs.find(({ id }) => id === artifactToShare.id) ?? artifactToShare}
        chatId={chatId}
        isOpen={sheet === 'publishing'}
        onClose={closeSheet}
      />
    </>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
