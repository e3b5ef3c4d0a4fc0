import { Fragment, type ReactNode, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import { useCanvas } from '@/canvas/components/CanvasProvider';
import { textsAround } from '@/canvas/data/replies/announcedPage';
import { openCodeInCanvas } from '@/canvas/stores/openInCanvas';
import { StableMarkdown } from '@/markdown/components/StableMarkdown';
import { StreamingCursor } from '@/markdown/components/StreamingCursor';
import { SelectableMessageText } from '@/markdown/components/text/SelectableMessageText';
import { canSelectInline } from '@/markdown/data/selectableMarkdown';
import type { InterviewInReply } from '@/plans/components/questions/ReplyInterview';
import { lazyPanel } from '@/ui/lazyPanel';
import type { CitationRecord } from '../data/citations';
import { useMessageReading } from '../data/content/useMessageReading';
import { hasMedia } from '../data/media';
import { ReasoningBlock } from './ReasoningBlock';
import { CitationSourceList } from './sources/CitationSourceList';
import { openCitation } from './sources/openCitation';
import { RAGQualityBanner } from './sources/RAGQualityBanner';
import { SearchQueryChips } from './sources/SearchQueryChips';

const MediaBlocks = lazyPanel(() => import('./MediaBlocks'), 'MediaBlocks');
const PlanBlock = lazyPanel(() => import('@/plans/components/PlanBlock'), 'PlanBlock');

type MessageContentProps = {
  /** The reply's text, including the service's markers. */
  content: string;
  isStreaming?: boolean;
  /** Whether the run is waiting for the user or for the connection. Also true without a run. */
  isWaiting?: boolean;
  /** Whether the run waits for the user's answer, so that no incomplete marker can be at the end of the text. */
  isTextComplete?: boolean;
  /** The reply's sources. If undefined, those that the text names are shown. */
  citations?: CitationRecord[];
  reasoningContent?: string;
  /** Set if the reasoning is shown elsewhere. */
  hideReasoning?: boolean;
  planInterview?: InterviewInReply;
  /** A web page, drawing or program in the text. The button that opens it replaces its source code. */
  page?: { body: string; openButton: ReactNode } | null;
  /** The beginning of the reply, which the list keeps on screen. */
  textStart?: RefObject<View | null>;
  messageId?: string;
  chatId?: string | null;
};

export function MessageContent({ textStart, page, ...props }: MessageContentProps) {
  const { content, isStreaming = false, hideReasoning, planInterview, messageId, chatId, isWaiting } = props;
  const hasCanvas = useCanvas() !== null;
  const reading = useMessageReading(content, isStreaming && !props.isTextComplete);
  const { text, queries, hasPlan, media, ragQuality, expressions } = reading;
  const sources = props.citations ?? reading.citations;
  const reasoning = props.reasoningContent || reading.reasoning;
  const textParts = page ? textsAround(page, text) : [text];

  return (
    // If the list reuses this row for another message, the key resets its state.
    <View key={messageId}>
      <SearchQueryChips queries={queries} />
      <View ref={textStart} collapsable={false} />
      {reasoning && !hideReasoning ? <ReasoningBlock content={reasoning} isStreaming={isStreaming} /> : null}
      {hasPlan && (
        <PlanBlock
          content={content}
          isStreaming={isStreaming}
          chatId={chatId}
          messageId={messageId}
          interview={planInterview}
        />
      )}
      {hasMedia(media) && <MediaBlocks media={media} chatId={chatId} isStreaming={isStreaming} />}
      {textParts.map((part, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: there are two at most, before the page and behind it.
        <Fragment key={index}>
          {!isStreaming && part && canSelectInline(part) ? (
            <SelectableMessageText markdown={part} />
          ) : (
            <StableMarkdown
              isStreaming={isStreaming}
              expressions={expressions}
              sources={sources}
              onSource={({ index: number }) => {
                const citation = sources.find((source) => source.index === number);
                if (citation) openCitation(citation);
              }}
              openInCanvas={hasCanvas ? openCodeInCanvas : undefined}
            >
              {part}
            </StableMarkdown>
          )}
          {index === 0 && page && <View style={styles.page}>{page.openButton}</View>}
        </Fragment>
      ))}
      {isStreaming && text && !isWaiting ? <StreamingCursor /> : null}
      {!isStreaming && ragQuality === 'metadata_only' && <RAGQualityBanner />}
      <CitationSourceList citations={sources} />
    </View>
  );
}

const styles = StyleSheet.create({ page: { marginVertical: 12 } });
