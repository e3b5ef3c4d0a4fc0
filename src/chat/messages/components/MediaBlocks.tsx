/*
 * Lays out the media of a reply in a fixed order: placeholder, generated images, inline images,
 * YouTube videos, videos and audio. MediaBlocks first collects the addresses of the files and
 * their covers, asks useBlockedMedia which are blocked, and filters the lists by the answer before
 * passing them on. While the reply is streaming, PendingBlock chooses the size of the placeholder,
 * and Placeholder its type.
 */
import { StyleSheet, View } from 'react-native';
import { planBelongsToChat, useHarnessPlanState } from '@/chat/activity/stores/harnessPlan';
import { AudioPlayer } from '@/media/components/AudioPlayer';
import { MediaGenerationPlaceholder } from '@/media/components/placeholders/MediaGenerationPlaceholder';
import { MusicGenerationPlaceholder } from '@/media/components/placeholders/MusicGenerationPlaceholder';
import { VideoGenerationPlaceholder } from '@/media/components/placeholders/VideoGenerationPlaceholder';
import { VideoPlayer } from '@/media/components/VideoPlayer';
import { YouTubeEmbed } from '@/media/components/YouTubeEmbed';
import { aspectLabelToRatio, normalizeAspectLabel } from '@/media/data/mediaFrame';
import { isMediaPlaceholderCompact } from '@/media/data/mediaPlaceholder';
import type { MessageMedia, PendingMedia } from '../data/media';
import { GeneratedImagesGrid } from './images/GeneratedImagesGrid';
import { InlineImageGallery } from './images/InlineImageGallery';
import { BlockedMediaRow, useBlockedMedia } from './images/MediaGate';

type Reply = { chatId?: string | null; isStreaming?: boolean };

/**
 * The least that the filter needs to know about an image, video or audio file.
 */
type Medium = { url: string; coverImageUrl?: string | null };

/**
 * A cover is loaded from its own address, so it has to be checked along with the file.
 */
const urlsOf = ({ url, coverImageUrl }: Medium) => (coverImageUrl ? [url, coverImageUrl] : [url]);

/** Shows all media of a reply, above its text. */
export function MediaBlocks({ media, chatId, isStreaming }: Reply & { media: MessageMedia }) {
  const { pendingMedia, generatedImages, inlineImages, youtubeVideos, videos, audios } = media;
  // Kept apart from the other addresses because BlockedMediaRow receives both lists.
  const pictures = [...generatedImages, ...inlineImages].flatMap(urlsOf);
  const urls = [...pictures, ...[...videos, ...audios].flatMap(urlsOf)];
  const { blockedUrls } = useBlockedMedia(urls);

  // One blocked address is enough to drop a medium: a video whose cover is blocked isn't shown,
  // even if the video's own address is allowed. The type parameter keeps the full type of the
  // elements, so the grid, the gallery and the players still receive their other fields.
  const allowed = <Kind extends Medium>(list: Kind[]) =>
    list.filter((medium) => !urlsOf(medium).some((address) => blockedUrls.includes(address)));
  return (
    <>
      <BlockedMediaRow urls={urls} pictures={pictures} />
      {/* After a reply has ended, nothing is being generated, even if its text says so. */}
      {isStreaming && pendingMedia && (
        <PendingBlock media={pendingMedia} chatId={chatId} isStreaming={isStreaming} />
      )}
      <GeneratedImagesGrid images={allowed(generatedImages)} chatId={chatId} />
      <InlineImageGallery images={allowed(inlineImages)} chatId={chatId} />
      {youtubeVideos.map(({ videoId, url }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a reply may show the same video twice.
        <View key={`${index} ${videoId}`} style={styles.block}>
          <YouTubeEmbed videoId={videoId} url={url} />
        </View>
      ))}
      {allowed(videos).map(({ url }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a reply may show the same video twice.
        <View key={`${index} ${url}`} style={styles.block}>
          <VideoPlayer url={url} showControls chatId={chatId} />
        </View>
      ))}
      {allowed(audios).map((audio) => (
        <View key={audio.url} style={styles.block}>
          <AudioPlayer {...audio} chatId={chatId} />
        </View>
      ))}
    </>
  );
}

/** An image placeholder is smaller if the image is only one step of a plan. */
function PendingBlock({ media, chatId, isStreaming }: Reply & { media: PendingMedia }) {
  // The plan comes from a store, not from the reply, so it may belong to another chat. In that
  // case, or without a plan, the number of steps is 0.
  const plan = useHarnessPlanState();
  const steps = plan && planBelongsToChat(plan, chatId, isStreaming) ? plan.todos.length : 0;
  // Videos and music keep the normal size, whatever the plan says.
  const compact = media.kind === 'image' && isMediaPlaceholderCompact(steps);
  return (
    <View style={compact ? styles.compact : styles.block}>
      <Placeholder {...media} compact={compact} />
    </View>
  );
}

/**
 * Music returns early because its placeholder has no frame, and so needs neither a ratio nor
 * progress.
 */
function Placeholder({ kind, aspectLabel, progress, compact }: PendingMedia & { compact: boolean }) {
  if (kind === 'music') return <MusicGenerationPlaceholder />;
  // A video without a label is treated as 16:9. An image without one passes an empty label on,
  // which leaves the choice to the two helpers. Both values come from the same label, so the shape
  // and its caption agree.
  const shape = {
    aspect: aspectLabelToRatio(aspectLabel || (kind === 'video' ? '16:9' : '')),
    aspectLabel: normalizeAspectLabel(aspectLabel || (kind === 'video' ? '16:9' : '')),
  };
  return kind === 'video' ? (
    <VideoGenerationPlaceholder {...shape} progress={progress} />
  ) : (
    <MediaGenerationPlaceholder {...shape} progress={progress} compact={compact} />
  );
}

/**
 * The smaller placeholder also gets a smaller margin.
 */
const styles = StyleSheet.create({ block: { marginVertical: 12 }, compact: { marginVertical: 8 } });
