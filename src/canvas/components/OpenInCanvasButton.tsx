import CirclePlay from 'lucide-react-native/icons/circle-play';
import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import { hasCanvasUpdate } from '@/canvas/data/edits/editMarkers';
import type { ReplyToOpen } from '@/canvas/data/replies/openReply';
import { sanitizeForCanvas } from '@/canvas/data/replies/sanitizeForCanvas';
import { findCanvasTabForMessage } from '@/canvas/data/workspace/canvasWorkspace';
import type { CanvasController } from '@/canvas/stores/canvasController';
import { offerMissedEdit } from '@/canvas/stores/chatCanvas';
import { openReplyInCanvas, recoverReplyProject } from '@/canvas/stores/openInCanvas';
import { attachmentSuggestsCanvasRecover } from '@/chat/messages/data/attachmentKinds';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { mayContainPlan } from '@/plans/data/planMarkers';
import { useStore } from '@/services/createStore';
import { withAlpha } from '@/theme/colors';
import { useTheme } from '@/theme/ThemeProvider';
import { Button } from '@/ui/controls/Button';
import { useSingleFlight } from '@/ui/hooks/useSingleFlight';
import { useCanvas } from './CanvasProvider';
import { usePageOfReply } from './PageOfReply';

type Props = ReplyToOpen & {
  /**
   * Set for the chat's last message. Its project may open automatically, and an edit that the user has missed is
   * offered.
   */
  autoRecover?: boolean;
  /** Space after the button, only rendered together with it. */
  gap?: ReactNode;
};

/** Opens the document of a finished reply. A reply with a page has `PageOfReply` instead. */
export function OpenInCanvasButton(props: Props) {
  const canvas = useCanvas();
  return (
    canvas && <OpenInCanvasSession key={`${props.chatId}:${props.messageId}`} canvas={canvas} {...props} />
  );
}

function OpenInCanvasSession(props: Props & { canvas: CanvasController }) {
  const { canvas, autoRecover: isLastReply, gap, ...reply } = props;
  const { colors } = useTheme();
  const { text } = useCopy(getChatSecondaryCopy);
  const { content, messageId, attachments } = reply;
  const page = usePageOfReply(canvas, reply);
  const [isBusy, open] = useSingleFlight(() => openReplyInCanvas(canvas, reply));
  const hasDeliveredDocument = attachments?.some(attachmentSuggestsCanvasRecover) ?? false;
  const hasSomethingToOpen =
    hasDeliveredDocument || hasCanvasUpdate(content) || sanitizeForCanvas(content) !== '';
  const isShown = useStore(
    canvas.state,
    ({ workspace }) => hasSomethingToOpen || !!findCanvasTabForMessage(messageId, workspace),
  );

  // Waits for the stored tabs, as one of them may be this project with the user's edits.
  const shouldOpenProject = useStore(
    canvas.state,
    ({ isLoading }) => !!isLastReply && hasDeliveredDocument && !isLoading,
  );
  const openProject = useEffectEvent((signal: AbortSignal) => recoverReplyProject(canvas, reply, signal));
  useEffect(() => {
    const attempt = new AbortController();
    if (shouldOpenProject) openProject(attempt.signal);
    return () => attempt.abort();
  }, [shouldOpenProject]);
  // This text may still grow after a stop. The edit is then offered again. A plan's card applies the edits of its steps.
  const mayHaveEdit = isLastReply && !mayContainPlan(content) && hasCanvasUpdate(content);
  const textWithEdit = mayHaveEdit ? content : null;
  // Does nothing if the edit was already handled.
  const offerEdit = useEffectEvent(() => void offerMissedEdit(reply.chatId ?? null, reply));
  useEffect(() => {
    if (textWithEdit !== null) offerEdit();
  }, [textWithEdit]);

  if (!isShown || page) return null;
  return (
    <>
      <Button
        label={text('canvas.open')}
        icon={CirclePlay}
        iconSize={12}
        textSize={12}
        weight="medium"
        pill
        color="primary"
        fill={withAlpha(colors.primary, 0.1)}
        haptic="lightImpact"
        busy={isBusy}
        onPress={() => open()}
        style={styles.pill}
      />
      {gap}
    </>
  );
}

const styles = StyleSheet.create({
  pill: { minHeight: 28, paddingHorizontal: 8, paddingVertical: 2, gap: 5 },
});
