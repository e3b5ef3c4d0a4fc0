import Check from 'lucide-react-native/icons/check';
import Copy from 'lucide-react-native/icons/copy';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getChatSecondaryCopy } from '@/i18n/chatSecondary.copy';
import { useCopy } from '@/i18n/useCopy';
import type { MarkdownLook } from '@/markdown/components/MarkdownContext';
import { markdownStyles } from '@/markdown/components/markdownStyles';
import { StableMarkdown } from '@/markdown/components/StableMarkdown';
import { AudioPlayer } from '@/media/components/AudioPlayer';
import { PrivateImage } from '@/media/components/PrivateImage';
import { usePrivateImages } from '@/media/components/usePrivateImages';
import { extractMediaMarkers } from '@/plans/data/steps/stepMedia';
import { haptics } from '@/services/device/system/haptics';
import { withAlpha } from '@/theme/colors';
import { type ThemeState, useTheme } from '@/theme/ThemeProvider';
import { useClipboard } from '@/ui/hooks/useClipboard';
import { PLAN_ACCENT, usePlanText, useTint } from '../planLook';
import { layout, Panel, TintButton } from '../planParts';

type StepOutputBlockProps = {
  output: string;
  chatId: string | null;
  isStreaming: boolean;
  /** Set for reading, without a frame, as the final result is. */
  plain?: boolean;
};

export function StepOutputBlock({ output, chatId, isStreaming, plain = false }: StepOutputBlockProps) {
  const look = stepMarkdownLook(useTheme(), plain);
  const { cleanText, imageUrls, audioUrls } = extractMediaMarkers(output);
  const markdown = (
    <StableMarkdown look={look} isStreaming={isStreaming}>
      {cleanText}
    </StableMarkdown>
  );
  return (
    <>
      {imageUrls.map((url) => (
        <OutputImage key={url} url={url} chatId={chatId} />
      ))}
      {audioUrls.map((url) => (
        <AudioPlayer key={url} url={url} chatId={chatId} />
      ))}
      {cleanText ? plain ? <View>{markdown}</View> : <Panel border={0.4}>{markdown}</Panel> : null}
    </>
  );
}

function OutputImage({ url, chatId }: { url: string; chatId: string | null }) {
  const { text } = useCopy(getChatSecondaryCopy);
  const tint = useTint();
  const images = usePrivateImages(chatId);
  const [aspectRatio, setAspectRatio] = useState<number | null>(null);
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

export function OutputCopyButton({ output }: { output: string }) {
  const text = usePlanText();
  const { isCopied, copy } = useClipboard(1500);
  if (!output.trim()) return null;
  return (
    <TintButton
      tint={0}
      icon={isCopied ? Check : Copy}
      color={isCopied ? 'success' : 'mutedForeground'}
      label={text(isCopied ? 'Copied' : 'Copy')}
      accessibilityLabel={text(isCopied ? 'Copied' : 'Copy output')}
      onPress={() => copy(output).then((isDone) => isDone && haptics.success())}
      style={layout.start}
    />
  );
}

/** A reply's markdown, set smaller. */
function stepMarkdownLook({ colors, fontFamily, fontScale }: ThemeState, plain: boolean): MarkdownLook {
  const base = markdownStyles(colors, fontFamily, fontScale);
  const color = colors.foreground;
  const sized = (size: number, lineHeight: number) => ({
    fontSize: size * fontScale,
    lineHeight: lineHeight * fontScale,
  });
  const heading = (size: number) => ({ fontFamily: fontFamily.bold, color, ...sized(size, size + 7) });
  const body = {
    ...base.body,
    color,
    ...(plain ? sized(14.5, 23) : { ...sized(13, 20), fontFamily: fontFamily.regular }),
  };

  const own = StyleSheet.create({
    body,
    heading1: heading(16),
    heading2: heading(15),
    heading3: heading(14),
    heading4: { ...base.heading4, ...heading(13) },
    link: { color: PLAN_ACCENT, textDecorationLine: 'underline' },
    blockquote: {
      ...base.blockquote,
      backgroundColor: 'transparent',
      borderLeftColor: withAlpha(color, 0.2),
      paddingVertical: 2,
    },
    bullet_list_icon: { ...base.bullet_list_icon, ...body },
    ordered_list_icon: { ...base.ordered_list_icon, ...body },
    hr: { ...base.hr, backgroundColor: withAlpha(colors.border, 0.5) },
  });
  return {
    styles: {
      ...base,
      ...own,
      marks: plain ? base.marks : { ...base.marks, body: base.marks.cell },
    } as MarkdownLook['styles'],
    gapBetween: () => (plain ? 10 : 6),
    drawings: {},
  };
}

const styles = StyleSheet.create({
  image: { width: '100%', borderRadius: 10, borderWidth: StyleSheet.hairlineWidth, overflow: 'hidden' },
});
