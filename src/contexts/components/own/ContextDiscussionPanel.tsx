/*
 * Shows a context's comments with their replies, below a field for writing a new one. The typed
 * text lives in an unsent form instead of in the component's state, and `send` passes its trimmed
 * version to the server through that form. The list has its own query, so loading, failure and
 * emptiness are shown below the field without blocking it. `CommentBubble` draws both comments and
 * replies.
 */
import MessageSquare from 'lucide-react-native/icons/message-square';
import Send from 'lucide-react-native/icons/send';
import { StyleSheet, View } from 'react-native';
import { contextScreenTexts } from '@/contexts/contextScreenTexts.copy';
import { type ContextComment, postContextComment, useContextComments } from '@/contexts/data/collaboration';
import { getContextDetailCopy } from '@/contexts/data/contextDetailCopy';
import { reloadContextIfRefused } from '@/contexts/data/contextReads';
import { useLocalization } from '@/i18n/LocalizationProvider';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useIosUiCopy } from '@/i18n/uiText';
import { useCopy } from '@/i18n/useCopy';
import { showAlert } from '@/services/alerts';
import { haptics } from '@/services/device/system/haptics';
import type { ContextId } from '@/services/ids';
import { Card } from '@/ui/Card';
import { EmptyState } from '@/ui/controls/EmptyState';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { TextField } from '@/ui/controls/TextField';
import { useNow } from '@/ui/hooks/useNow';
import { useUnsentForm } from '@/ui/hooks/useUnsentForm';
import { ListSpinner } from '@/ui/list/ListStates';
import { Row } from '@/ui/Row';
import { Tag } from '@/ui/Tag';
import { ActorAvatar, ReadFailure } from './DetailPieces';

/**
 * Compared with the trimmed text's `length`, which counts UTF-16 units, so a single emoji can use
 * up two or more.
 */
const MAX_COMMENT_LENGTH = 8000;

export function ContextDiscussionPanel({ projectId }: { projectId: ContextId }) {
  const ui = useIosUiCopy(contextScreenTexts);
  const { text } = useCopy(getContextDetailCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy).contexts;
  const { data: comments, isLoading, error, isFetching, refetch } = useContextComments(projectId);
  // The context's id and 'comment' together identify this draft. Code elsewhere can reach it with
  // the same pair, as the panel's test does to discard it.
  const form = useUnsentForm(projectId, 'comment', { body: '' });
  const typed = form.fields.body;
  // Used for the checks and for sending, while the field keeps showing `typed`. Trimming the
  // field's own value would remove a space as soon as it is typed between two words.
  const body = typed.trim();

  // Needs no check for an empty comment, because the button is disabled while `body` is empty.
  // Text of only spaces or line breaks counts as empty too. The length is checked before anything
  // else, so a comment of 8001 characters brings up the alert and leaves the draft as it was.
  function send() {
    if (body.length > MAX_COMMENT_LENGTH)
      return showAlert(
        ui('Too long'),
        ui('Comments are limited to {{p0}} characters.', { p0: MAX_COMMENT_LENGTH }),
      );
    haptics.lightImpact();
    // The form runs the save and tracks it in `isSaving`, so the promise isn't awaited here. The
    // panel draws no failure text for the form, hence `isFailureShownInForm: false` along with a
    // title and message for the failure.
    void form.save(
      // `sentAt`, the time of the first try, lets a retry find the comment after a lost response.
      (_, sentAt) => reloadContextIfRefused(projectId, postContextComment(projectId, body, sentAt)),
      () => ({ title: ui("Couldn't post"), message: ui("Your comment wasn't sent. Please try again.") }),
      { isFailureShownInForm: false },
    );
  }

  // The list states are independent of each other: after a failed reload, comments already read
  // can stay visible below the error. The empty state needs a list that was read and has no
  // entries; while `comments` is undefined, the comparison with 0 is false.
  return (
    <>
      <Row gap={8} align="flex-end">
        <TextField
          multiline
          growsWithText
          placeholder={labels.addComment}
          accessibilityLabel={labels.addComment}
          value={typed}
          onChangeText={(text) => form.change({ body: text })}
          containerStyle={styles.fill}
          style={styles.field}
        />
        <IconButton
          usesTypedText
          icon={Send}
          iconSize={18}
          label={labels.postComment}
          fill={body ? 'primary' : 'muted'}
          color={body ? 'primaryForeground' : 'mutedForeground'}
          disabled={!body}
          busy={form.isSaving}
          onPress={send}
        />
      </Row>
      {isLoading ? <ListSpinner /> : null}
      {error ? (
        <ReadFailure
          message={text('preview.failed')}
          error={error}
          busy={isFetching}
          onRetry={() => refetch()}
        />
      ) : null}
      {comments?.length === 0 ? (
        <EmptyState
          icon={MessageSquare}
          title={labels.noDiscussion}
          description={ui('Ask a question or leave a note for everyone with access to this context.')}
        />
      ) : null}
      {comments?.map((comment) => (
        <Card key={comment.id}>
          <CommentBubble comment={comment} />
          {comment.replies.map((reply) => (
            <CommentBubble key={reply.id} comment={reply} nested />
          ))}
        </Card>
      ))}
    </>
  );
}

/**
 * Draws one comment without its replies; the panel maps those itself, so the discussion is one
 * level deep. A missing author name becomes "Someone", and a missing creation time just leaves out
 * the time.
 */
function CommentBubble({ comment, nested }: { comment: ContextComment; nested?: boolean }) {
  const ui = useIosUiCopy(contextScreenTexts);
  const { relativeTime } = useCopy(getContextDetailCopy);
  const now = useNow();
  const { formatNumber } = useLocalization();
  const { author, body, createdAt, resolvedAt, reactions } = comment;

  return (
    <Row gap={10} align="flex-start" style={nested && styles.nested}>
      <ActorAvatar actor={author} size={nested ? 24 : 28} />
      <View style={[styles.fill, styles.texts]}>
        <Row gap={8} style={styles.wrap}>
          <Text size={13} weight="semiBold" numberOfLines={1}>
            {author.name ?? ui('Someone')}
          </Text>
          {createdAt ? (
            <Text size={12} color="mutedForeground">
              {relativeTime(createdAt, now)}
            </Text>
          ) : null}
          {resolvedAt ? <Tag label={ui('Resolved')} color="success" /> : null}
        </Row>
        <Text selectable size={14} lineHeight={20} align="start">
          {body}
        </Text>
        {reactions.length > 0 ? (
          <Row gap={6} style={styles.wrap}>
            {reactions.map(({ emoji, count, reacted }) => (
              <Tag
                key={emoji}
                label={`${emoji} ${formatNumber(count)}`}
                color={reacted ? 'primary' : undefined}
              />
            ))}
          </Row>
        ) : null}
      </View>
    </Row>
  );
}

/**
 * `nested` indents a reply by 38, the parent's avatar of 28 plus the row's gap of 10, so the
 * reply's avatar starts where the parent's text does. Change these three numbers together. `field`
 * lets the input grow from 48 to 140.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  field: { minHeight: 48, maxHeight: 140 },
  texts: { gap: 4 },
  nested: { paddingStart: 38 },
  wrap: { flexWrap: 'wrap' },
});
