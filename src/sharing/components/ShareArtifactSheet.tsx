/*
 * Renders the sheet from which an artifact is published, with the choices made beforehand and the
 * resulting link. What the user chooses and what comes of it live in the store that `publishingOf`
 * returns for the artifact's id, and the choice components work on that same object. Opening the
 * sheet calls `publishing.show` with access to the pages noted in the canvas, and the button calls
 * `publishing.publish`. The outcome comes back through the store as `link` or `failure`, while a
 * project id goes to the canvas tab through a callback.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { type ScrollView, StyleSheet, View } from 'react-native';
import { type CanvasArtifact, findMatchingTab } from '@/canvas/data/workspace/canvasTabs';
import { reachableTabs } from '@/canvas/data/workspace/canvasWorkspace';
import { withPictureBytes } from '@/canvas/data/workspace/newPictures';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { useCopy } from '@/i18n/useCopy';
import { useStore } from '@/services/createStore';
import { getArtifactShareCopy } from '@/sharing/artifactShare.copy';
import { suggestArtifactCategory } from '@/sharing/data/artifactCategories';
import type { PagesInCanvas } from '@/sharing/data/artifactPages';
import { publishingOf } from '@/sharing/data/publishing';
import { Card } from '@/ui/Card';
import { Button } from '@/ui/controls/Button';
import { Text } from '@/ui/controls/Text';
import { useIsKeyboardOpen } from '@/ui/hooks/useIsKeyboardOpen';
import { useLargeText } from '@/ui/hooks/useLargeText';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { CategoryChoice, KnowledgeChoice, TagEditor, VisibilityChoice } from './PublishChoices';
import { PublishedLink } from './PublishedLink';

type Props = {
  canvas: CanvasController;
  artifact: CanvasArtifact;
  chatId: string | null;
  isOpen: boolean;
  onClose: () => void;
};

const SCROLL_DELAY_MS = 120;

/** Does nothing unless the tab is on screen, because `openArtifact` would open it. */
function storeProjectId(canvas: CanvasController, tabId: string, workspaceProjectId: string) {
  // Takes a fresh snapshot, because the user may have switched tabs or closed the canvas by the
  // time the project id arrives.
  const { tabs, activeTabId, isOpen } = canvas.state.snapshot().workspace;
  const tab = tabs.find(({ id }) => id === tabId);
  if (tab && isOpen && activeTabId === tabId) canvas.openArtifact({ ...tab, workspaceProjectId });
}

/**
 * Gives the publishing code access to the pages noted in the artifact's tab, without it having to
 * know the canvas.
 */
const createPagesInCanvas = (canvas: CanvasController, artifact: CanvasArtifact): PagesInCanvas => ({
  // Looks the tab up again on each call, so later changes to the workspace are seen. Without a
  // matching tab or any noted pages, the result is an empty list.
  read: () => findMatchingTab(reachableTabs(canvas.state.snapshot().workspace), artifact)?.madePages ?? [],
  refresh: canvas.refresh,
  save: (madePages) => canvas.notePublishedPages({ ...artifact, madePages }),
});

/** Publishes an artifact (a document of the canvas) as a web page. */
export function ShareArtifactSheet({ canvas, artifact, chatId, isOpen, onClose }: Props) {
  const copy = useCopy(getArtifactShareCopy);
  const { inOwnDigits } = useLocalization();
  const publishing = publishingOf(artifact.id);
  const { link, tags, tagInput, hasOlderPage, failure, isPublishing, attachesKnowledge } = useStore(
    publishing.state,
  );
  const contextCount = useStore(canvas.state, ({ defaultContextIds }) => defaultContextIds.length);
  const meetingCount = useStore(canvas.state, ({ defaultMeetingIds }) => defaultMeetingIds.length);
  // Needs both a chat and something to attach: a chat with 0 contexts and 2 meetings gives true,
  // the same counts without a chat give false.
  const offersKnowledge = Boolean(chatId) && contextCount + meetingCount > 0;

  const codeToPublish = () => withPictureBytes(artifact.code);
  // An effect event sees the latest canvas and artifact without being a dependency. Otherwise, a
  // new artifact object with the same id would call `show` again while the sheet is open.
  const showPublishing = useEffectEvent(() =>
    publishing.show(createPagesInCanvas(canvas, artifact), codeToPublish()),
  );
  // Runs on opening, and again if `publishing` becomes another object while the sheet is open.
  // Whatever `show` returns is passed on to React, which would run a function as the cleanup.
  useEffect(() => (isOpen ? showPublishing() : undefined), [isOpen, publishing]);

  const body = useRef<ScrollView>(null);
  const isKeyboardUp = useIsKeyboardOpen();
  const isLarge = useLargeText();
  // Scrolls to the end: for the tag field above the keyboard, or with large text, for a new link or error.
  const linkOrFailure = isLarge && (failure ?? link?.token);
  useEffect(() => {
    if (!isKeyboardUp && !linkOrFailure) return;
    // Waits a moment, so that the layout can change before the end is measured. The cleanup
    // cancels a scroll that is still pending when the keyboard closes or the sheet unmounts.
    const timer = setTimeout(() => body.current?.scrollToEnd(), SCROLL_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isKeyboardUp, linkOrFailure]);

  // Computes the code again on each press, so an artifact that changed after the sheet was opened
  // is published as it is now. `attachesKnowledge` counts only while the choice is offered, since
  // the store may still hold it when there is nothing to attach.
  const publish = () =>
    publishing.publish({
      artifact: { ...artifact, code: codeToPublish() },
      chatId,
      inheritAuthorRag: offersKnowledge && attachesKnowledge,
      onProjectFound: (projectId) => storeProjectId(canvas, artifact.id, projectId),
    });

  // Built once and placed in one of two spots: in the footer, or with large text at the end of the
  // scrolling content. The link takes the place of the button, whereas a failure can appear above
  // either.
  const linkSection = (
    <View style={styles.end}>
      {failure ? (
        <Text role="alert" size={13} color="destructive" align="center">
          {copy[failure]}
        </Text>
      ) : null}
      {link ? (
        <>
          <PublishedLink link={link} title={artifact.title} />
          {hasOlderPage ? (
            <Text role="status" size={13} color="mutedForeground" align="start">
              {copy.earlierLinksStay}
            </Text>
          ) : null}
        </>
      ) : (
        <Button
          size="large"
          label={copy.publishAndGetLink}
          busy={isPublishing}
          spinnerReplaces="content"
          onPress={publish}
        />
      )}
    </View>
  );

  // Unpublished tags are the reason to keep the content on closing. Typed spaces alone don't
  // count: with no tags and an input of "  ", nothing is kept.
  return (
    <BottomSheet
      avoidKeyboard
      opensWithFade
      keepsContentWhenClosed={!link && (tags.length > 0 || tagInput.trim() !== '')}
      onDiscard={publishing.discardTags}
      visible={isOpen}
      onClose={onClose}
      title={copy.title}
      closeLabel={copy.close}
      scrollRef={body}
      style={styles.sheet}
      contentStyle={styles.content}
      footer={isLarge ? null : linkSection}
    >
      <Card style={styles.artifact}>
        <Text weight="semiBold" align="start" numberOfLines={2}>
          {artifact.title}
        </Text>
        <Text size={12} color="mutedForeground" align="start">
          {`${artifact.type.toUpperCase()} · ${inOwnDigits((artifact.code.length / 1024).toFixed(1))} KB`}
        </Text>
      </Card>
      <VisibilityChoice publishing={publishing} />
      <CategoryChoice
        publishing={publishing}
        suggested={suggestArtifactCategory(artifact.type, artifact.title, artifact.code)}
      />
      <TagEditor publishing={publishing} />
      {offersKnowledge ? (
        <KnowledgeChoice
          publishing={publishing}
          description={`${copy.contextCount(contextCount)} · ${copy.meetingCount(meetingCount)}`}
        />
      ) : null}
      {isLarge ? linkSection : null}
    </BottomSheet>
  );
}

const styles = StyleSheet.create({
  sheet: { maxHeight: '90%' },
  content: { gap: 18, paddingHorizontal: 20 },
  artifact: { gap: 2 },
  end: { gap: 10 },
});
