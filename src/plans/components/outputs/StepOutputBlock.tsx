/*
 * Turns the raw output of a step into pictures, videos, audio players and formatted text, and
 * offers a button for copying it. Media markers are taken out of the text first, then formulas,
 * and the rest is rendered as Markdown. The urls found on the way pass through the media gate,
 * which decides which of them may be shown. Both ordinary steps and the plan's final result are
 * drawn by this code.
 */
import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { BlockedMediaRow, useBlockedMedia } from '@/chat/messages/components/images/MediaGate';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import { StableMarkdown } from '@/markdown/components/StableMarkdown';
import { preprocessMath } from '@/markdown/data/math/math';
import { AudioPlayer } from '@/media/components/AudioPlayer';
import { PrivateImage } from '@/media/components/PrivateImage';
import { usePrivateImages } from '@/media/components/usePrivateImages';
import { VideoPlayer } from '@/media/components/VideoPlayer';
import { extractMediaMarkers } from '@/plans/data/steps/stepMedia';
import type { PlanCardSession } from '@/plans/stores/planCard';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { usePlanText, useTint } from '../planLook';
import { layout, Panel, TintButton } from '../planParts';
import { stepMarkdownLook } from './stepMarkdownLook';

type StepOutputBlockProps = {
  card: PlanCardSession;
  output: string;
  isStreaming: boolean;
  /** Whether this is the plan's final result. It is larger and has no frame. */
  isFinalResult?: boolean;
};

export function StepOutputBlock({ card, output, isStreaming, isFinalResult = false }: StepOutputBlockProps) {
  const { chatId } = card;
  const look = stepMarkdownLook(useTheme(), isFinalResult);
  const { cleanText, imageUrls, audioUrls, videoUrls } = extractMediaMarkers(output);
  // Works on the text without media markers, so a dollar sign in a media url can't be taken for a
  // formula. The formulas come back as a list, which is turned into a map by id for the Markdown
  // component.
  const { processedContent, expressions } = preprocessMath(cleanText, isStreaming);
  const urls = [...imageUrls, ...videoUrls, ...audioUrls];
  // The gate sees all three kinds of media together, so one row can cover all that is blocked.
  const { blockedUrls } = useBlockedMedia(urls);
  // A blocked url gets no player or picture component at all, instead of a hidden one.
  const isAllowed = (url: string) => !blockedUrls.includes(url);
  const markdown = (
    <StableMarkdown
      look={look}
      isStreaming={isStreaming}
      expressions={new Map(expressions.map((one) => [one.id, one]))}
    >
      {processedContent}
    </StableMarkdown>
  );
  // Media come before the text, grouped by kind and not in the order of the output. Each url is
  // also the key, so it must occur only once within its kind. Output made up of media alone draws
  // no empty text panel.
  return (
    <>
      <BlockedMediaRow urls={urls} pictures={imageUrls} />
      {imageUrls.filter(isAllowed).map((url) => (
        <OutputImage key={url} url={url} chatId={chatId} />
      ))}
      {videoUrls.filter(isAllowed).map((url) => (
        <VideoPlayer key={url} url={url} chatId={chatId} />
      ))}
      {audioUrls.filter(isAllowed).map((url) => (
        <AudioPlayer key={url} url={url} chatId={chatId} />
      ))}
      {cleanText ? isFinalResult ? <View>{markdown}</View> : <Panel border={0.4}>{markdown}</Panel> : null}
    </>
  );
}

function OutputImage({ url, chatId }: { url: string; chatId: string | null }) {
  const { text } = useCopy(getChatSecondaryCopy);
  const tint = useTint();
  const images = usePrivateImages(chatId);
  const [aspectRatio, setAspectRatio] = useState<number | null>(null);
  // The picture fills its frame absolutely and so can't give it a height; the aspect ratio does
  // that. Until the size is known, 16:9 holds the place. A picture of 1000 by 500 then sets the
  // ratio to 2. The first valid size is kept on later loads, and a width or height of 0 is
  // ignored, as it would give no usable ratio.
  return (
    <View style={[styles.image, { aspectRatio: aspectRatio ?? 16 / 9, borderColor: tint('border', 1) }]}>
      <PrivateImage
        images={images}
        url={url}
        alt={text('media.generatedImage')}
        fit="contain"
        fadeMs={150}
        onLoad={({ width, height }) => width && height && setAspectRatio(aspectRatio ?? width / height)}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

/**
 * Copies the string it is given, media markers included, and not the text as rendered. Blank
 * output gives no button.
 */
export function OutputCopyButton({ output }: { output: string }) {
  const text = usePlanText();
  const { isCopied, copy } = useClipboard(1500);
  if (!output.trim()) return null;
  // The haptic follows only if copy reports success.
  return (
    <TintButton
      tintOpacity={0}
      icon={isCopied ? Check : Copy}
      color={isCopied ? 'success' : 'mutedForeground'}
      label={text(isCopied ? 'Copied' : 'Copy')}
      accessibilityLabel={text(isCopied ? 'Copied' : 'Copy output')}
      onPress={() => copy(output).then((isDone) => isDone && haptics.success())}
      style={layout.start}
    />
  );
}

const styles = StyleSheet.create({
  image: { width: '100%', borderRadius: 10, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
});
